import { activityRule } from './activityRule';
import { any, columns, gifts, list, type Read, record, whole } from './reading';

const offer = columns(
  { code: whole },
  { yuan: whole } /* 0: free */,
  { gifts },
  { tier: whole } /* 0: the first */,
);
const config = columns(any, { cycles: list(columns({ cycle: whole }, { offers: list(offer) })) });
const data = record({ amount: whole, targeted: list(whole), curCycle: whole });

type SumGift = Read<typeof offer>;
type Config = Read<typeof config>;
type Data = Read<typeof data>;

const cycleOf = ({ cycles }: Config, { curCycle }: Data): readonly SumGift[] =>
  cycles.find(({ cycle }) => cycle === (curCycle || 1))?.offers ?? [];

const isTaken = ({ code }: SumGift, { targeted }: Data) => Boolean(targeted[0]) && targeted.includes(code);

export function sumGiftState(gift: SumGift, data: Data): 'open' | 'ready' | 'claimed' {
  if (isTaken(gift, data)) return 'claimed';
  return data.amount >= gift.yuan ? 'ready' : 'open';
}

/**
 * The rewards to show: those of the first tier that isn't wholly claimed. A last reward that is alone in its tier is
 * shown beside the tier before it.
 */
export function shownGifts(config: Config, data: Data): readonly SumGift[] {
  const all = cycleOf(config, data);
  let shown: SumGift[] = [];
  let current = 1;
  for (const [place, gift] of all.entries()) {
    const tier = gift.tier || 1;
    if (tier > current) {
      if (!shown.every((one) => isTaken(one, data))) break;
      if (place === all.length - 1) return [...shown, gift];
      shown = [];
      current = tier;
    }
    shown.push(gift);
  }
  return shown;
}

/**
 * Rewards for the total paid in the first days of a server. Rewards of hidden tiers can be claimed, too, once earned.
 */
export const openServerRecharge = activityRule(config, data, (config, data) =>
  cycleOf(config, data)
    .filter((gift) => sumGiftState(gift, data) === 'ready')
    .map(({ code, gifts }) => [code, gifts]),
);
