import { failAll, isLost, RequestWaiter } from '#extension/socket/RequestWaiter';
import { PopMgr } from '#framework/view/PopMgr';
import { PlayerInfoProxy } from '#proxy/proxy/PlayerInfoProxy';
import { i18n } from '#runtime/i18n';
import { nameGate } from './renaming';
import { checkWords } from './sensitiveCheck';

/** Tells the player of a lost answer. Results come with the player's record, so screens don't wait for a reply. */
const waiter = () =>
  new RequestWaiter(undefined, (failure) => {
    if (isLost(failure)) PopMgr.Ins.show(i18n('请求失败，请重试'));
  });

/** Requests of the player's own screens; `PlayerModule` handles the replies. */
export const playerRequests = {
  changeAvatar: (avatar: { type: number; code: number; avatar: string }): void =>
    PlayerInfoProxy.Ins.ChangeAvatarRequest(avatar, [waiter()]),
  changeFrame: (code: number): void => PlayerInfoProxy.Ins.ChangeFrameRequest({ code }, [waiter()]),
  /**
   * Sends a name once it was checked, if `isAgreed` still holds then: the price may have changed. No other name can be
   * chosen meanwhile.
   */
  changeName: (name: string, isAgreed: () => boolean): void =>
    nameGate.ask((args) =>
      checkWords(name, '存在敏感词汇，修改失败', (refusal) => {
        const fault = isAgreed() ? refusal : i18n('请求失败，请重试');
        if (!fault) {
          PlayerInfoProxy.Ins.ChangeNameRequest({ name }, [waiter(), ...args]);
          return;
        }
        PopMgr.Ins.show(fault);
        failAll(args, { reason: 'unsent' });
      }),
    ),
  /** Asks for a player's master: event `onGetPublicPlayerMasterInfoR`, with `playerId` and `tag`. */
  askMaster: (playerId: number, tag: string): void =>
    PlayerInfoProxy.Ins.GetPublicPlayerMasterRequest({ playerId }, [playerId, tag]),
  /** Asks for the masters of several players: event `onGetPublicPlayerMastersRResponse`. */
  askMasters: (playerIds: readonly number[]): void =>
    PlayerInfoProxy.Ins.GetPublicPlayerMastersRequest({ playerIds }, []),
};
