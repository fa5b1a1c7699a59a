import { AgentMgr } from '#core/agent/AgentMgr';
import { failAll, type RequestFailure, RequestWaiter } from '#extension/socket/RequestWaiter';
import { PopMgr } from '#framework/view/PopMgr';
import { BagModule } from '#module/bag/BagModule';
import { PlayerInfoProxy } from '#proxy/proxy/PlayerInfoProxy';
import { i18n } from '#runtime/i18n';
import { PlayerModule } from './PlayerModule';
import { nameGate } from './renaming';

/**
 * Handles failures. Results come with the player's record, so screens don't wait for a reply. After a lost one,
 * `then` is called once the record was loaded again.
 */
const waiter = (then?: () => void) => new RequestWaiter(undefined, (failure) => onFailure(failure, then));

function onFailure(failure: RequestFailure, then?: () => void): void {
  // The player was told already why the server refuses.
  if (failure.reason === 'refused') return;
  PopMgr.Ins.show(i18n('请求失败，请重试'));
  BagModule.Ins.doubt(failure, then);
}

/** If the player has the requested name, the free change of name is used up. */
function noteRenaming(name: string): void {
  const login = AgentMgr.Ins.loginGameR;
  if (login && PlayerModule.Ins.playerInfo?.name === name) login.isCreated = true;
}

/** Requests of the player's own screens; `PlayerModule` handles the replies. */
export const playerRequests = {
  changeAvatar: (avatar: { type: number; code: number; avatar: string }): void =>
    PlayerInfoProxy.Ins.ChangeAvatarRequest(avatar, [waiter()]),
  changeFrame: (code: number): void => PlayerInfoProxy.Ins.ChangeFrameRequest({ code }, [waiter()]),
  /** `check` decides first whether the name may be sent. No other name can be chosen meanwhile. */
  changeName: (name: string, check = (decide: (isFine: boolean) => void) => decide(true)): void =>
    nameGate.ask((args) =>
      check((isFine) => {
        if (!isFine) failAll(args, { reason: 'unsent' });
        else PlayerInfoProxy.Ins.ChangeNameRequest({ name }, [waiter(() => noteRenaming(name)), ...args]);
      }),
    ),
  /** Asks for a player's master: event `onGetPublicPlayerMasterInfoR`, with `playerId` and `tag`. */
  askMaster: (playerId: number, tag: string): void =>
    PlayerInfoProxy.Ins.GetPublicPlayerMasterRequest({ playerId }, [playerId, tag]),
  /** Asks for the masters of several players: event `onGetPublicPlayerMastersRResponse`. */
  askMasters: (playerIds: readonly number[]): void =>
    PlayerInfoProxy.Ins.GetPublicPlayerMastersRequest({ playerIds }, []),
};
