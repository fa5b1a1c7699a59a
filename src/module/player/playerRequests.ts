import { AgentMgr } from '#core/agent/AgentMgr';
import { RequestGate } from '#extension/socket/RequestGate';
import { failAll, type RequestFailure, RequestWaiter } from '#extension/socket/RequestWaiter';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { BagModule } from '#module/bag/BagModule';
import { ProtocolId } from '#proxy/proto/protocol';
import { PlayerInfoProxy } from '#proxy/proxy/PlayerInfoProxy';
import { i18n } from '#runtime/i18n';
import { PlayerModule } from './PlayerModule';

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

/**
 * For changes of the player's and the guild's name. Both are paid with a rename card, or without one with diamonds, and
 * screens still show the card as the price while another change may be using it up.
 */
export const nameGate = new RequestGate();

/** Requests of the player's own screens; `PlayerModule` handles the replies. */
export const playerRequests = {
  changeAvatar: (avatar: { type: number; code: number; avatar: string }): void =>
    PlayerInfoProxy.Ins.ChangeAvatarRequest(avatar, [waiter()]),
  /** Whether the price of a new name is uncertain, as the result of an earlier change is. If so, the player is told. */
  mustWaitForName(): boolean {
    if (nameGate.isBusy) SocketMgr.Ins.unknownResults.onBlocked();
    return (
      nameGate.isBusy ||
      [ProtocolId.PlayerInfo, ProtocolId.Guild].some((id) => SocketMgr.Ins.unknownResults.blocks(id))
    );
  },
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
