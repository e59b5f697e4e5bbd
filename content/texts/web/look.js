// The game opens its pages with ?look=...; those that follow keep it.
const look = new URLSearchParams(location.search).get("look")
if (look) sessionStorage.setItem("look", look)
document.documentElement.dataset.look = sessionStorage.getItem("look") || ""

// A mouse pulls the page as a finger does, and what it let go of was not tapped.
let pulled = 0
addEventListener("mousedown", () => pulled = 0)
addEventListener("mousemove", event => {
  if (!(event.buttons & 1) || event.target.closest("input, textarea, select")) return
  pulled += Math.abs(event.movementY)
  scrollBy(0, -event.movementY)
})
addEventListener("click", event => { if (pulled > 8) event.preventDefault() }, true)
