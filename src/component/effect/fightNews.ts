import { clock } from '#framework/runtime/Clock';
import { CommonEffectUtils } from './CommonEffectUtils';

/** Milliseconds without a further change after which the player hears of all together. */
const QUIET = 600;

const news = { change: 0, total: 0, timer: 0 };

/** Tells of a new fight capacity. Whoever raises his heroes tap by tap sees one banner, not a queue of them. */
export function tellFightChange(change: number, total: number): void {
  news.change += change;
  news.total = total;
  clock.cancel(news.timer);
  news.timer = clock.after(QUIET, () => {
    const { change: sum } = news;
    news.change = 0;
    if (sum) CommonEffectUtils.playFightUpEffect(sum, news.total);
  });
}
