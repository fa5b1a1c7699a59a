import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { ListView } from '#framework/view/list/ListView';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { captioned, i18n } from '#runtime/i18n';
import { drawCardButton } from '../cardButton';
import { benefits, cardOf, tapCard } from '../cards';
import { ActView9 } from '../views';

export interface CardRow {
  readonly actCode: number;
  readonly index: number;
}

/** Appearance by activity code. `frame`: quality whose frame surrounds the picture. */
const faces: Readonly<Record<number, readonly [title: string, picture: string, frame: number]>> = {
  [ActivityType.WholeLifeCard]: ['尊享终生卡', 'crown', 7],
  [ActivityType.MonthCard]: ['尊享月卡', 'calendar', 5],
  [ActivityType.MonthCard1009]: ['尊享周卡', 'admission-tickets', 4],
};

/** Cards with a page that compares them side by side. */
const COMPARABLE_CARDS: readonly number[] = [ActivityType.MonthCard, ActivityType.WholeLifeCard];

/** A card to buy. After the purchase the player claims the day's gift here. */
export class ActView92NewListComp extends BaseItemRender<CardRow> {
  private readonly ui = this.parts({
    readyGround: Node,
    cardFrame: GameSprite,
    cardPicture: GameSprite,
    cardTitle: Label,
    cardHeading: Label,
    cardRoom: Label,
    cardCoins: Label,
    cardRewards: ListView,
    get_btn: CommonButtonComponent,
    cardDaily: Label,
    cardIcons: ListView,
    btn_compare: GameButton,
  });

  override onEnable(): void {
    super.onEnable();
    this.onTap(this.ui.get_btn, () => tapCard(this.data.actCode));
    this.onTap(this.ui.btn_compare, () =>
      UIMgr.Ins.open(ActView9, UILayerType.View, { activityCode: ActivityType.MonthCard }),
    );
  }

  override dataChanged(): void {
    const { ui } = this;
    const { actCode } = this.data;
    const [title, picture, frame] = faces[actCode] ?? ['', '', 1];
    ui.cardTitle.string = i18n(title);
    ui.btn_compare.node.active = COMPARABLE_CARDS.includes(actCode);
    ui.cardPicture.source = picture && `icon/${picture}`;
    ui.cardFrame.source = `kit/cell_${frame}`;
    const card = cardOf(actCode);
    ui.get_btn.node.active = card !== undefined;
    if (!card) return;
    const { isValid, isClaimed, daysLeft, daily, atOnce } = card;
    const { room, coins } = benefits(card);
    ui.readyGround.active = isValid && !isClaimed;
    ui.cardRoom.string = room || coins;
    ui.cardCoins.string = room && coins;
    ui.cardHeading.string =
      isValid && daysLeft !== undefined
        ? captioned(i18n('剩余天数：'), i18n('${0}天', daysLeft))
        : room || coins
          ? i18n(daysLeft === undefined ? '激活享永久权益:' : '激活享权益:')
          : '';
    ui.cardRewards.setData(isValid ? daily : atOnce);
    ui.cardDaily.string = isValid ? (daysLeft === undefined ? i18n('每日可领') : '') : i18n('每日可领：');
    ui.cardIcons.setData(isValid ? [] : daily.map((typeCodeNum) => ({ typeCodeNum })));
    drawCardButton(ui.get_btn, card);
  }
}
