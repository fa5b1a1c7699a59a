import { RequestWaiter } from '#extension/socket/RequestWaiter';
import { LostAnswers } from '#module/net/LostAnswers';
import type { SReward_GameDef_S2C } from '#proxy/proto/GameDefProto';
import type { HeroRollbackPreviewR_Hero_S2C } from '#proxy/proto/HeroProto';
import { HeroProxy } from '#proxy/proxy/HeroProxy';

/** Requests what a reset of a hero would return. Repeats a lost request while `isWanted` returns true. */
export function previewRebirth(
  uuid: string,
  isWanted: () => boolean,
  show: (rewards: SReward_GameDef_S2C[]) => void,
): void {
  const again = () => isWanted() && previewRebirth(uuid, isWanted, show);
  const waiter = new RequestWaiter<HeroRollbackPreviewR_Hero_S2C>(
    ({ rewardPreview }) => isWanted() && show([...(rewardPreview?.rewards ?? [])]),
    ({ reason }) => {
      if (reason === 'timeout') again();
      else if (reason !== 'refused') LostAnswers.Ins.whenReloaded(again);
    },
  );
  HeroProxy.Ins.HeroRollbackPreviewRequest({ uuid }, [waiter]);
}
