import type { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { BTN_COLOR } from '#core/constant/ClientEnum';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import type { Costs } from '#rules/growth/costs';
import { i18n } from '#runtime/i18n';
import { hasDot, SummonerSkinState as State } from '../SummonerSkinState';

const looks: Record<State, readonly [words: string, color: BTN_COLOR]> = {
  [State.canActive]: ['激活', BTN_COLOR.BLUE],
  [State.weared]: ['已穿戴', BTN_COLOR.GRAY],
  [State.actived]: ['穿戴', BTN_COLOR.YELLOW],
  [State.unActive]: ['激活', BTN_COLOR.GRAY],
};

/** Draws the button below a skin or a title: what the player can do with it now, and the costs. */
export function drawWearButton(button: ColorCostBtnComponent, state: State, costs: Costs): void {
  const [words, color] = looks[state];
  const isOwned = state === State.weared || state === State.actived;
  button.string = i18n(words);
  button.color = color;
  button.costs = isOwned ? [] : costs;
  NoticeMgr.Ins.setNoticeImg(button.node, hasDot(state, costs));
}
