import { constJson } from '#config/constants';
import { BTN_COLOR } from '#core/constant/ClientEnum';
import { PopMgr } from '#framework/view/PopMgr';
import { RichTextUtils } from '#framework/view/text/RichTextUtils';
import { ActivityModule } from '#module/activity/ActivityModule';
import { cardDaysLeft } from '#module/cards/cardDays';
import { CommonModule } from '#module/common/CommonModule';
import { timedCard } from '#rules/activities/cards';
import { i18n } from '#runtime/i18n';

const FONT_SIZE = 30;
const [TEXT_COLOR, EMPHASIS_COLOR] = ['#432C1B', '#B7320E'];

/** The activity that sells the card, the card's name, and its additional tries a day. */
const config = () =>
  constJson<readonly [card: number, name: string, tries: number]>('DailyFortressShowConfig');

/** The card's activity, duration and time of purchase; undefined while it isn't on sale. */
function card() {
  const [code] = config();
  const info = ActivityModule.Ins.lastInfo(code);
  const data = ActivityModule.Ins.lastData<{ buyDt?: number }>(code);
  return info && data && { code, days: timedCard.config(info.config).days, boughtAt: data.buyDt ?? 0 };
}

export const isCardSold = (): boolean => card() !== undefined;

/** Whether a card that lasts `days` days is still valid. The day of its purchase is the first. */
export const checkCardHasPass = (days: number, buyDt: number): boolean => cardDaysLeft(days, buyDt) > 0;

/** Additional tries a day that the player's card gives. */
export function triesByCard(): number {
  const cardInfo = card();
  return cardInfo && checkCardHasPass(cardInfo.days, cardInfo.boughtAt) ? config()[2] : 0;
}

/** Offers the card that gives more tries. If the player has it already, or can't buy it, a toast says so. */
export function offerCard(triesLeft: number): void {
  const cardInfo = card();
  const noTries = i18n('今日已无挑战次数');
  if (!cardInfo) PopMgr.Ins.show(triesLeft > 0 ? i18n('梦境特权还未到开启时间！') : noTries);
  else if (checkCardHasPass(cardInfo.days, cardInfo.boughtAt)) {
    PopMgr.Ins.show(triesLeft > 0 ? i18n('您已激活梦境特权') : noTries);
  } else {
    const [, name, tries] = config();
    const emphasize = (text: string) => RichTextUtils.getText(text, FONT_SIZE, EMPHASIS_COLOR);
    const words = i18n(
      '购买${0}，\n可额外获得${1}次挑战次数!',
      emphasize(i18n(name)),
      emphasize(String(tries)),
    );
    CommonModule.Ins.showCommonTip({
      commonTips: RichTextUtils.getText(words, FONT_SIZE, TEXT_COLOR),
      noCancelBtn: true,
      btnStyle: { confirm: { text: i18n('前往'), color: BTN_COLOR.YELLOW } },
      onConfirm: () => ActivityModule.Ins.openViewByCode(cardInfo.code),
    });
  }
}
