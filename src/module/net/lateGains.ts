import type { Ending, RequestGate } from '#extension/socket/RequestGate';
import type { RequestFailure } from '#extension/socket/RequestWaiter';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import type { EntityRecord } from '#framework/service/entity/EntityTypes';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BagModule } from '#module/bag/BagModule';
import { CommonRewardView } from '#module/common/views';
import { HeroModule } from '#module/hero/HeroModule';
import { HeroArtifactModule } from '#module/hero_artifact/HeroArtifactModule';
import { EntityType } from '#proxy/proto/CommonProto';
import { i18n } from '#runtime/i18n';
import { LostAnswers } from './LostAnswers';

/** The things that the player owns, by uuid or, for items, by code. */
type Stocks = ReadonlyMap<string, EntityRecord & { num: number }>;

/** Payers whose last request got no reply, so that it is unknown what it has brought. */
const unsure = new Set<unknown>();
/** What the player owned when the first of them was added. */
let before: Stocks = new Map();

/** Whether the payer's last result is still unknown. If so, a message tells the player, who might pay twice. */
export function isUnsure(payer: unknown): boolean {
  if (unsure.has(payer)) PopMgr.Ins.show(i18n('上一次的结果还在路上，请稍等'));
  return unsure.has(payer);
}

/**
 * To be called at the end of a request that is paid for and whose result shows once, such as a draw. If the reply was
 * lost, the payer is unsure until the stores have been reloaded; then the player sees what he has received.
 */
export function markUnsure(payer: unknown, failure: RequestFailure | undefined): void {
  if (failure?.reason !== 'timeout' && failure?.reason !== 'closed') return;
  if (!unsure.size) {
    before = stocks();
    LostAnswers.Ins.whenReloaded(showGains);
  }
  unsure.add(payer);
}

/** Sends a request that is paid for, unless one is pending or the payer is unsure about the last one. */
export function askForGains(
  payer: unknown,
  gate: RequestGate,
  send: (args: unknown[]) => void,
  end?: Ending,
  code = 0,
): void {
  if (gate.isAsking(code) || isUnsure(payer)) return;
  const finish: Ending = (failure) => {
    markUnsure(payer, failure);
    end?.(failure);
  };
  gate.ask(send, finish, code);
}

/** To be called with each such reply, even a late one. Returns whether the payer was unsure until now. */
export const clearUnsure = (payer: unknown): boolean => unsure.delete(payer);

function showGains(isInGame: boolean): void {
  const isAwaited = unsure.size > 0;
  unsure.clear();
  if (!isAwaited || !isInGame) return;
  const gains = [...stocks()].flatMap(([key, thing]) => {
    const num = thing.num - (before.get(key)?.num ?? 0);
    return num > 0 ? { ...thing, num } : [];
  });
  if (!gains.length) return;
  const entityList = EntityDataLoader.Ins.getRewardList(gains);
  UIMgr.Ins.open(CommonRewardView, UILayerType.View, { entityList });
}

/** Leaves out money, which also changes all the time for other reasons. */
function stocks(): Stocks {
  const { EEntityTypeItem, EEntityTypeHero, EEntityTypeHeroArtifact } = EntityType;
  const owned = new Map<string, EntityRecord & { num: number }>();
  for (const { code } of BagModule.Ins.allItems) {
    owned.set(String(code), { type: EEntityTypeItem, code, num: BagModule.Ins.getItemNumByID(code) });
  }
  for (const { uuid, code } of HeroModule.Ins.heroList)
    owned.set(uuid, { type: EEntityTypeHero, code, num: 1 });
  for (const { uuid, code } of HeroArtifactModule.Ins.artifactList) {
    owned.set(uuid, { type: EEntityTypeHeroArtifact, code, num: 1 });
  }
  return owned;
}
