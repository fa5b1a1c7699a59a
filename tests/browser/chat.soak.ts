import { floodChat } from './floodChat';

floodChat(600);
