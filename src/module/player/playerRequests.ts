import { failAll, RequestWaiter } from '#extension/socket/RequestWaiter';
import { PopMgr } from '#framework/view/PopMgr';
import { PlayerInfoProxy } from '#proxy/proxy/PlayerInfoProxy';
import { i18n } from '#runtime/i18n';
import { nameGate } from './renaming';

/** Tells the player of a failure. Results come with his record, so screens don't wait for a reply. */
const waiter = () =>
  new RequestWaiter(undefined, ({ reason }) => {
    // The player was told already why the server refuses.
    if (reason !== 'refused') PopMgr.Ins.show(i18n('请求失败，请重试'));
  });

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
        else PlayerInfoProxy.Ins.ChangeNameRequest({ name }, [waiter(), ...args]);
      }),
    ),
  /** Asks for a player's master: event `onGetPublicPlayerMasterInfoR`, with `playerId` and `tag`. */
  askMaster: (playerId: number, tag: string): void =>
    PlayerInfoProxy.Ins.GetPublicPlayerMasterRequest({ playerId }, [playerId, tag]),
  /** Asks for the masters of several players: event `onGetPublicPlayerMastersRResponse`. */
  askMasters: (playerIds: readonly number[]): void =>
    PlayerInfoProxy.Ins.GetPublicPlayerMastersRequest({ playerIds }, []),
};
