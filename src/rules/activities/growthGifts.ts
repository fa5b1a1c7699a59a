import { activityRule } from './activityRule';
import { gifts, list, type Read, record, row, text, whole } from './reading';

const config = row(list(row(whole /* gift */, whole /* goods */, gifts, whole /* seconds */)));
const granted = record({
  uuid: text,
  code: whole /* gift */,
  triggerDt: whole,
  buyDt: whole,
  triggerType: whole,
  triggerKey: whole /* the level, or the hero */,
});
const data = record({ gifts: list(granted) });

export type GrownGift = Read<typeof granted>;

/** Gifts for a new level, or for a hero who has grown. Each is offered for a while, and sold once. */
export const growthGifts = activityRule(config, data);

/** Those that the player can buy now, the oldest first, each with its row and its end. */
export function runningGrowth([rows]: Read<typeof config>, { gifts }: Read<typeof data>, now: number) {
  return gifts
    .flatMap((gift) => {
      const row = rows.find(([code]) => code === gift.code);
      return row && !gift.buyDt ? [{ gift, row, endDt: gift.triggerDt + row[3] }] : [];
    })
    .filter(({ endDt }) => now < endDt)
    .sort((a, b) => a.gift.triggerDt - b.gift.triggerDt);
}
