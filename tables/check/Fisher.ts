import type { Triple } from '#config/column/columns';
import { amountsOf } from '#config/column/rewards';
import { FishEquipLO, FishHandbookRewardLO, FishingGroundLO, FishLO } from '#config/table/fishing';
import { TaskLO } from '#config/table/tasks';
import { EntityType } from '#proxy/proto/CommonProto';
import { FishingOutcome } from '#proxy/proto/FishingProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { maxPower, recovered } from '#rules/fishing/power';
import { fishPrice } from '#rules/fishing/tank';
import { kindsOf, newAngler, pieceOf, stepOf } from '#server/game/fishing/angler';
import { cast } from '#server/game/fishing/casting';
import { breakThrough, canBreakThrough, countCatch } from '#server/game/fishing/growth';
import { ordersOf } from '#server/game/fishing/orders';
import { moveIn } from '#server/game/fishing/tank';
import { Item } from '../game/codes';

const MINUTE = 60;
/** Seconds from the end of a cast to the next one: the catch is shown, and the otter gets ready. */
const PAUSE = 1.5;
/** Part of its time after which a cast ends when the fish gets away. */
const LOST_CAST = 15 / 16;
/** Fish coins for one tackle part. */
const PART_PRICE = 80;

/** A simulated angler, who fishes during all visits and takes each upgrade at once. */
export class Fisher {
  readonly angler = newAngler();
  private stamina = { power: maxPower(), recoverDt: 0 };
  /** Diamonds earned since the caller last set this to 0. Nothing else is of use outside fishing. */
  diamonds = 0;
  private coins = 0;
  private parts = 0;
  private readonly claimed = new Set<string>();

  constructor(private readonly random: () => number) {}

  /** Fishes for `length` minutes. Both times are in minutes. */
  visit(minutes: number, length: number): void {
    const { angler, random } = this;
    for (let now = minutes * MINUTE; now < (minutes + length) * MINUTE; ) {
      const { power, recoverDt } = recovered(this.stamina, now);
      this.decide(now);
      if (power <= 0) return;
      this.stamina = { power: power - 1, recoverDt: power === maxPower() ? now : recoverDt };
      const { costTime, result } = cast(angler, now, random);
      now += costTime * (result === FishingOutcome.Success ? 1 : LOST_CAST) + PAUSE;
    }
  }

  private decide(now: number): void {
    const { angler } = this;
    ordersOf(angler, now, this.random);
    const { fish } = angler;
    if (fish) {
      countCatch(angler, fish);
      const price = FishLO.get(fish.code)?.basePrice?.length ? fishPrice(fish.code) : 0;
      angler.coins += price;
      this.coins += price;
      const released = price ? undefined : moveIn(angler, fish);
      if (released) this.coins += fishPrice(released.code);
    }
    for (const order of angler.orders) this.claim(`${angler.day}_${order.code}`, order);
    for (const { chapterId, reward } of FishHandbookRewardLO.store.getValues()) {
      if (angler.chests.includes(chapterId) || !kindsOf(chapterId).every((code) => angler.history[code]))
        continue;
      angler.chests.push(chapterId);
      this.take(amountsOf(reward));
    }
    if (canBreakThrough(angler)) breakThrough(angler);
    for (const { id, unlockLevel } of FishingGroundLO.store.getValues()) {
      if (unlockLevel <= angler.level) angler.ground = id;
    }
    this.buy();
  }

  private claim(key: string, { code, caught }: { code: number; caught: number }): void {
    const row = TaskLO.get(code);
    if (this.claimed.has(key) || caught < (row?.target?.[0] ?? 0)) return;
    this.claimed.add(key);
    this.take(amountsOf(row?.rewards));
  }

  private take(amounts: readonly Triple[]): void {
    for (const [type, code, num] of amounts) {
      if (type === EntityType.EEntityTypeItem && code === Item.GearStone) this.parts += num;
      if (type !== EntityType.EEntityTypeMoney) continue;
      if (code === Currency.EPropertyTypeFishGold) this.coins += num;
      else this.diamonds += num;
    }
  }

  /** Raises the tackle as long as the coins last, always the piece with the lowest level. */
  private buy(): void {
    const { angler } = this;
    for (;;) {
      const upgradable = FishEquipLO.store
        .getValues()
        .map(({ code }) => ({ piece: pieceOf(angler, code), row: stepOf(code, pieceOf(angler, code).level) }))
        .filter(({ piece, row }) => row && (row.unlockTask ? piece.hasRecord : row.costs?.length))
        .sort((a, b) => a.piece.level - b.piece.level);
      const [next] = upgradable;
      if (!next) return;
      const need = next.row?.costs?.[0]?.[2] ?? 0;
      const missing = Math.max(0, need - this.parts);
      if (missing * PART_PRICE > this.coins) return;
      this.coins -= missing * PART_PRICE;
      this.parts += missing - need;
      next.piece.level++;
      next.piece.hasRecord = false;
    }
  }
}
