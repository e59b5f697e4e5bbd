// The game opens its pages with ?look=...; those that follow keep it.
const look = new URLSearchParams(location.search).get("look")
if (look) sessionStorage.setItem("look", look)
document.documentElement.dataset.look = sessionStorage.getItem("look") || ""
