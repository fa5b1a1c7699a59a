/** The login server has the bare address; the game server's stands in the login's reply. */
export const LOGIN_PATH = '/';
export const GAME_PATH = '/game';
