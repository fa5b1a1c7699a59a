/** Paths of the sockets. Clients get that of the game server with the login's reply. */
export const LOGIN_PATH = '/';
export const GAME_PATH = '/game';
