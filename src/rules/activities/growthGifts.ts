import { activityRule } from './activityRule';
import { columns, gifts, list, type Read, record, text, whole } from './reading';

const config = columns({
  packs: list(
    columns({ code: whole }, { goods: whole }, { gifts }, { duration: whole } /* seconds of the offer */),
  ),
});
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

/** Packs for a new level, or for a hero who has grown. Each is offered for a limited time, and sold once. */
export const growthGifts = activityRule(config, data);

/** The packs that the player can buy now, the oldest first, each with the end of its offer. */
export function runningGrowth({ packs }: Read<typeof config>, { gifts }: Read<typeof data>, now: number) {
  return gifts
    .flatMap((gift) => {
      const pack = packs.find(({ code }) => code === gift.code);
      return pack && !gift.buyDt ? [{ gift, pack, endDt: gift.triggerDt + pack.duration }] : [];
    })
    .filter(({ endDt }) => now < endDt)
    .sort((a, b) => a.gift.triggerDt - b.gift.triggerDt);
}
