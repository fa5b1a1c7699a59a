import { playWar } from './playWar';

playWar();
