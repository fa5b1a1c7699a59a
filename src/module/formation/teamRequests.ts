import type { SReward_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { HeroProxy } from '#proxy/proxy/HeroProxy';

/** What a rebirth of a hero would give back. */
export function previewRebirth(uuid: string, show: (rewards: SReward_GameDef_S2C[]) => void): void {
  HeroProxy.Ins.HeroRollbackPreviewRequest({ uuid }, [
    ({ rewardPreview }: { rewardPreview?: { rewards: Iterable<SReward_GameDef_S2C> } }) =>
      show([...(rewardPreview?.rewards ?? [])]),
  ]);
}
