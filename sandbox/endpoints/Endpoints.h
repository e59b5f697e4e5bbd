/*
 * Declares the functions that put request handlers on the `Server`, grouped by area of the game;
 * they take it by reference, so a forward declaration is enough here.
 */
#pragma once

namespace Sandbox {

class Server;

void AddEndpoints(Server &server);

void AddStart(Server &server);
void AddAccount(Server &server);
void AddProfile(Server &server);
void AddHome(Server &server);
void AddMissions(Server &server);
void AddTodaysWord(Server &server);
void AddMemories(Server &server);
void AddChat(Server &server);
void AddStories(Server &server);
void AddPresentBox(Server &server);
void AddRoom(Server &server);
void AddPresents(Server &server);
void AddStore(Server &server);
void AddPhotos(Server &server);

} // namespace Sandbox
