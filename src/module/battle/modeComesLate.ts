import { JumpMgr } from '#framework/service/JumpMgr';
import { PopMgr } from '#framework/view/PopMgr';
import type { Feature } from '#proxy/proto/CommonProto';
import type { ProtocolId } from '#proxy/proto/protocol';
import { i18n } from '#runtime/i18n';
import { type LateStore, storeComesLate } from '#runtime/lateStores';
import { ModuleMgr } from '#runtime/ModuleMgr';
import { whenMade } from '#runtime/single';

/**
 * For the `index.ts` of a fighting mode whose store bears `@OpensWith`:
 * `modeComesLate(Feature.Canyon, [ProtocolId.Canyon], () => import('./CanyonModule'));`
 * The mode's code is loaded when the feature opens, or by the first jump to it.
 */
export function modeComesLate(
  feature: Feature,
  messages: readonly ProtocolId[],
  load: LateStore['load'],
): void {
  storeComesLate(feature, messages, load);
  const jump = async (data?: unknown) => {
    try {
      await ModuleMgr.Ins.loadStoresFor(messages[0]);
    } catch {
      PopMgr.Ins.show(i18n('加载失败，请检查网络'));
      return;
    }
    // The loaded mode has registered its own jump by now.
    JumpMgr.Ins.remoModuleJumpConfig(feature, jump);
    JumpMgr.Ins.jumpTo(feature, data);
  };
  // Announcements of a feature look for its jump before its code has loaded.
  whenMade(JumpMgr, () => JumpMgr.Ins.addModuleJumpConfig(feature, jump));
}
