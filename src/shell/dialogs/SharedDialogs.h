#pragma once
// The dialogs that folders below this one ask for.
namespace Drov {
void PlugInDialogs();
}
