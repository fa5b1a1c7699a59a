import type { HeroRollbackPreviewR_Hero_S2C } from '#proxy/proto/HeroProto';
import { HeroProxy } from '#proxy/proxy/HeroProxy';

/** Asks what a reset of a hero would return. */
export function previewRebirth(uuid: string, show: (reply: HeroRollbackPreviewR_Hero_S2C) => void): void {
  HeroProxy.Ins.HeroRollbackPreviewRequest({ uuid }, [show]);
}
