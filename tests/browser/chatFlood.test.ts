import { floodChat } from './floodChat';

floodChat(20);
