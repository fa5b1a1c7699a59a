import { AgentMgr } from '#core/agent/AgentMgr';
import { type RequestFailure, RequestWaiter } from '#extension/socket/RequestWaiter';
import { PopMgr } from '#framework/view/PopMgr';
import { BagModule } from '#module/bag/BagModule';
import { PlayerInfoProxy } from '#proxy/proxy/PlayerInfoProxy';
import { i18n } from '#runtime/i18n';
import { PlayerModule } from './PlayerModule';

/** The screens don't wait for these: the player's record tells what has become of them. `then` may read it. */
const waiter = (then?: () => void) => new RequestWaiter(undefined, (failure) => onFailure(failure, then));

function onFailure(failure: RequestFailure, then?: () => void): void {
  // The server has told why it refuses.
  if (failure.reason === 'refused') return;
  PopMgr.Ins.show(i18n('请求失败，请重试'));
  BagModule.Ins.doubt(failure, then);
}

/** Whoever bears the name that he asked for has had his free one. */
function countName(name: string): void {
  const login = AgentMgr.Ins.loginGameR;
  if (login && PlayerModule.Ins.playerInfo?.name === name) login.isCreated = true;
}

/** What the player's own screens ask the server for. The player store hears the answers. */
export const playerRequests = {
  changeAvatar: (avatar: { type: number; code: number; avatar: string }): void =>
    PlayerInfoProxy.Ins.ChangeAvatarRequest(avatar, [waiter()]),
  changeFrame: (code: number): void => PlayerInfoProxy.Ins.ChangeFrameRequest({ code }, [waiter()]),
  changeName: (name: string): void =>
    PlayerInfoProxy.Ins.ChangeNameRequest({ name }, [waiter(() => countName(name))]),
  /** The answer comes as an event of the player store, with the same id and tag. */
  askMaster: (playerId: number, tag: string): void =>
    PlayerInfoProxy.Ins.GetPublicPlayerMasterRequest({ playerId }, [playerId, tag]),
  /** The same of several players at once. */
  askMasters: (playerIds: readonly number[]): void =>
    PlayerInfoProxy.Ins.GetPublicPlayerMastersRequest({ playerIds }, []),
};
