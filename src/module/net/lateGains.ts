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

/** By what each piece is known: its uuid, or the code of its kind. */
type Stocks = ReadonlyMap<string, EntityRecord & { num: number }>;

/** Who has paid and heard nothing, and what the player held until then. */
const unsure = new Set<unknown>();
let before: Stocks = new Map();

/** Whether somebody still waits for what he has paid for last. Then the player is told, who might pay twice. */
export function isUnsure(payer: unknown): boolean {
  if (unsure.has(payer)) PopMgr.Ins.show(i18n('上一次的结果还在路上，请稍等'));
  return unsure.has(payer);
}

/**
 * For what is paid for and shown once, such as a draw: to be told why it has got no answer. If that was lost, the payer is
 * unsure until the stores have been told anew; then the player sees what has come all the same.
 */
export function missGains(payer: unknown, failure: RequestFailure | undefined): void {
  if (failure?.reason !== 'timeout' && failure?.reason !== 'closed') return;
  if (!unsure.size) {
    before = stocks();
    LostAnswers.Ins.whenTold(showGains);
  }
  unsure.add(payer);
}

/** Asks for such a thing: one at a time, and none while nobody knows what the last one has brought. */
export function askForGains(
  payer: unknown,
  gate: RequestGate,
  send: (args: unknown[]) => void,
  end?: Ending,
  code = 0,
): void {
  if (gate.isAsking(code) || isUnsure(payer)) return;
  const finish: Ending = (failure) => {
    missGains(payer, failure);
    end?.(failure);
  };
  gate.ask(send, finish, code);
}

/** The answer was only late: it has shown by itself. */
export const findGains = (payer: unknown): boolean => unsure.delete(payer);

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

/** Money comes all the time, so nobody could tell what it came from. */
function stocks(): Stocks {
  const { EEntityTypeItem, EEntityTypeHero, EEntityTypeHeroArtifact } = EntityType;
  const held = new Map<string, EntityRecord & { num: number }>();
  for (const { code } of BagModule.Ins.allItems) {
    held.set(String(code), { type: EEntityTypeItem, code, num: BagModule.Ins.getItemNumByID(code) });
  }
  for (const { uuid, code } of HeroModule.Ins.heroList)
    held.set(uuid, { type: EEntityTypeHero, code, num: 1 });
  for (const { uuid, code } of HeroArtifactModule.Ins.artifactList) {
    held.set(uuid, { type: EEntityTypeHeroArtifact, code, num: 1 });
  }
  return held;
}
