import './ReconnectMgr';
import { releases } from '#core/stage/releases';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { LostAnswers } from './LostAnswers';

releases.obstacles.push(() => SocketMgr.Ins.pendingCount > 0 || LostAnswers.Ins.isInDoubt);
