import { ConstLO } from '#config/table/ConstLO';
import { BTN_COLOR } from '#core/constant/ClientEnum';
import { PopMgr } from '#framework/view/PopMgr';
import { RichTextUtils } from '#framework/view/text/RichTextUtils';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { ActivityModule } from '#module/activity/ActivityModule';
import { cardDaysLeft } from '#module/cards/cardDays';
import { CommonTipsDialog } from '#module/common/views';
import { timedCard } from '#rules/activities/cards';
import { i18n } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';

const SIZE = 30;
const [PLAIN, STRONG] = ['#432C1B', '#B7320E'];

/** The activity that sells the card, its name, and how many tries it brings. */
const config = () =>
  readJson<readonly [card: number, name: string, tries: number]>(
    ConstLO.get('DailyFortressShowConfig')?.constValue,
  );

/** The card, as far as the activities know it. */
function card() {
  const [code] = config();
  const info = ActivityModule.Ins.getInfo(code);
  const data = ActivityModule.Ins.getData<{ buyDt?: number }>(code);
  return info && data && { code, days: timedCard.config(info.config).days, boughtAt: data.buyDt ?? 0 };
}

export const isCardSold = (): boolean => card() !== undefined;

/** Whether a card that lasts so many days is still valid; the day of its purchase is the first. */
export const checkCardHasPass = (days: number, buyDt: number): boolean => cardDaysLeft(days, buyDt) > 0;

/** Tries on each day that the player has by his card. */
export function triesByCard(): number {
  const sold = card();
  return sold && checkCardHasPass(sold.days, sold.boughtAt) ? config()[2] : 0;
}

/** More tries come by a card only. Who has it already, or can't get it, is told how he stands. */
export function offerCard(triesLeft: number): void {
  const sold = card();
  const noTries = i18n('今日已无挑战次数');
  if (!sold) PopMgr.Ins.show(triesLeft > 0 ? i18n('梦境特权还未到开启时间！') : noTries);
  else if (checkCardHasPass(sold.days, sold.boughtAt)) {
    PopMgr.Ins.show(triesLeft > 0 ? i18n('您已激活梦境特权') : noTries);
  } else {
    const [, name, tries] = config();
    const strong = (text: string) => RichTextUtils.getText(text, SIZE, STRONG);
    const words = i18n('购买${0}，\n可额外获得${1}次挑战次数!', strong(i18n(name)), strong(String(tries)));
    UIMgr.Ins.open(CommonTipsDialog, UILayerType.View, {
      commonTips: RichTextUtils.getText(words, SIZE, PLAIN),
      noCancelBtn: true,
      btnStyle: { confirm: { text: i18n('前往'), color: BTN_COLOR.YELLOW } },
      clickCB: ({ type }) => {
        if (type) ActivityModule.Ins.openViewByCode(sold.code);
      },
    });
  }
}
