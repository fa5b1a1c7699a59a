import { playWar } from './playWar';

// `npm run soak -- guildWar` plays on: through a lost line, and through a sleep.
playWar(1);
