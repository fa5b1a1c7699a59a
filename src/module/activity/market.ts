import { ActivityElementLO } from '#config/table/activities';
import type { Node } from '#engine/scene/Node';
import { showDot } from '#framework/service/notice/showDot';
import type { ResBase } from '#framework/view/base/ResBase';
import { PopMgr } from '#framework/view/PopMgr';
import { NoticeType } from '#module/notice/NoticeType';
import { i18n } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';
import { ActivityModule } from './ActivityModule';

/** Returns the activity in which a board's prizes are traded, as linked in the data tables; 0: none. */
const marketOf = (code: number): number => Number(readJson(ActivityElementLO.get(code)?.element)) || 0;

export function openMarket(code: number): void {
  const market = marketOf(code);
  if (market && ActivityModule.Ins.isOpen(market)) ActivityModule.Ins.openViewByCode(market);
  else PopMgr.Ins.show(i18n('找不到对应活动'));
}

export const marketDot = (code: number): number => NoticeType.makeActivityType(marketOf(code));

/** Shows the market's red dot on the button that leads there, until the board closes. */
export function showMarketDot(board: ResBase, code: number, button: Node): void {
  showDot(board, marketDot(code), button, { x: 32, y: 36, scale: 0.6 });
}
