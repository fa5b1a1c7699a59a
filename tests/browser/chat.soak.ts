import { floodChat } from './floodChat';

floodChat(600, true);
