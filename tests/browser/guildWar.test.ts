import { playWar } from './playWar';

// `npm run soak -- guildWar` also plays the rounds with a lost connection and a sleeping device.
playWar(1);
