import './views';
import { homeGuests } from '#module/hangup/homeGuests';
import { ChatBroadcastMsgView } from './view/ChatBroadcastMsgView';
import { ChatMinMsgView } from './view/ChatMinMsgView';

homeGuests.chat = () => new ChatMinMsgView();
homeGuests.broadcast = () => new ChatBroadcastMsgView();
