import { GameMgr } from '#core/manager/GameMgr';
import { releases } from '#core/stage/releases';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { LostAnswers } from './LostAnswers';
import { ReconnectMgr } from './ReconnectMgr';
import { NetRecontentView } from './views';

// The connection works, so the player can go on. A failure leads to a reconnect in the background.
GameMgr.Ins.refreshStores = () =>
  ReconnectMgr.Ins.refresh(
    () => {},
    () => LostAnswers.Ins.scheduleReconnect(),
  );
releases.obstacles.push(() => SocketMgr.Ins.pendingCount > 0 || LostAnswers.Ins.isInDoubt);
// It may ask for a new login. After a reload, the page would log in by itself and end the game on another device.
releases.autoPlays.push(() => UIMgr.Ins.isOpen(NetRecontentView));
