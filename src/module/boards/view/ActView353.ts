import { GameMgr } from '#core/manager/GameMgr';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameRichText } from '#extension/game/GameRichText';
import { GameSprite } from '#extension/game/GameSprite';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { EntityGetWayType } from '#framework/service/entity/EntityTypes';
import { RewardList } from '#framework/service/entity/RewardList';
import { ListEvent } from '#framework/view/list/Cell';
import { ListView } from '#framework/view/list/ListView';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import type { ActivityReply } from '#module/activity/ActivityModuleEventType';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { BoardView } from '#module/activity/base/BoardView';
import { CommonModule } from '#module/common/CommonModule';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { CommonRewardView } from '#module/common/views';
import { BAG_POINTS, CARDS, cardDecks, Deck, deckOf, keyOf, requestOf } from '#rules/activities/cardDecks';
import type { Read } from '#rules/activities/reading';
import { clock } from '#runtime/Clock';
import { i18n } from '#runtime/i18n';
import { ActView353Card, type ActView353CardVo } from '../items/ActView353Card';

enum ActView353ActionType {
  /** Starts a new round. */
  actionType1 = 1,
  /** Turns a card. */
  actionType3 = 3,
}

type Records = Read<typeof cardDecks.data>['recordList'];

const places = Array.from({ length: CARDS }, (_, i) => i + 1);
/** Seconds for half a turn of a card when all cards are turned. */
const FAST_HALF_TURN = 0.12;
const DONT_ASK_KEY = 'actView353_use_string';

const faces: Readonly<Record<Deck, { name: string; ground: string; tip: readonly string[] }>> = {
  [Deck.Flowers]: {
    name: '锦绣花牌',
    ground: 'activity/ui/353/cf_bg_jinxiu',
    tip: [
      '<color=#ff97ea><outline color=#000000  width=3>每翻一次消耗1个百花令，获得物品奖励和积分，且可额外获得一个豪华</color></outline>',
      '<color=#fffea0><outline color=#000000  width=3>【春分福袋】</color></outline>',
    ],
  },
  [Deck.Bamboo]: {
    name: '新春竹牌',
    ground: 'activity/ui/353/cf_bg_xinchun',
    tip: [
      '<color=#ff97ea><outline color=#000000  width=3>每翻一次消耗1个竹笋令，获得物品奖励和积分。</color></outline>',
    ],
  },
};

/** Cards: two decks of nine that lie face down. Each card has a reward, and one of them the top reward. */
export class ActView353 extends BoardView {
  override skinName = 'activity/prefabs/views/353/ActView353';
  private readonly ui = this.parts({
    cardBg_use: GameSprite,
    deckTabs: TabBarComponent,
    upStarRed: Node,
    upStarRed1: Node,
    Label_top_tips: GameRichText,
    bagPoints: Label,
    cardLayer: ListView,
    btn_refresh: CommonButtonComponent,
    flipCardBtn: CommonButtonComponent,
  });
  private deck = Deck.Flowers;
  /** Replies while all cards are turned. Their rewards are shown together at the end. Undefined: it isn't under way. */
  private gathered: ActivityReply[] | undefined;
  /** Whether the next card is turned right after the current one. */
  private hasNextCard = false;
  /** Replies whose rewards have been shown. */
  private readonly shownReplies = new WeakSet<ActivityReply>();

  override initRunData(params: ActivityOpenData): void {
    super.initRunData(params);
    this.deck = Deck.Flowers;
    this.ui.deckTabs.currentIndex = this.deck - 1;
    this.ui.deckTabs.setData(
      [Deck.Flowers, Deck.Bamboo].map((deck) => ({ index: deck - 1, text: i18n(faces[deck].name) })),
    );
  }

  override updateView(params?: ActivityOpenData): void {
    super.updateView(params);
    const part = this.act.read(cardDecks);
    if (!part || this.isPlaying) return;
    this.updateRed();
    this.ui.bagPoints.string = `${part.data.points}/${BAG_POINTS}`;
    const { ground, tip } = faces[this.deck];
    this.ui.cardBg_use.source = ground;
    this.ui.Label_top_tips.string = tip.map((text) => i18n(text)).join('');
    const cards = places.map((place) => this.getProxyDataByKey(keyOf(this.deck, place)));
    if (this.cards.length) for (const [i, card] of this.cards.entries()) card.data = cards[i];
    else this.layOut(cards);
  }

  override addEvents(): void {
    super.addEvents();
    const { ui } = this;
    ui.deckTabs.onItemSelectCallback = (index) => {
      this.deck = index + 1;
      this.updateView();
    };
    this.onTap(ui.btn_refresh, this._refreshView);
    this.onTap(ui.flipCardBtn, this._flipAllCard);
    this.hear(ui.cardLayer, ListEvent.ListItemTouched, (index) => this.clickFun(index + 1));
  }

  protected override onTurnEnd(reply?: ActivityReply): void {
    for (const card of this.cards) card.stopTween();
    if (!this.gathered) return;
    if (reply) this.gathered.push(reply);
    if (!this.hasNextCard) this._stopAutoFlip();
  }

  protected override reveal(reply: ActivityReply): void {
    // While all cards are turned, `gathered` collects the replies.
    if (!this.gathered && !this.shownReplies.has(reply)) this.showRewards([reply]);
  }

  /** Skips replies that `_stopAutoFlip` has shown when the page closed. */
  protected override revealMissed(reply: ActivityReply): void {
    if (!this.shownReplies.has(reply)) super.revealMissed(reply);
  }

  // --- the cards on the table ---

  private get cards(): ActView353Card[] {
    return this.ui.cardLayer.node.getComponentsInChildren(ActView353Card);
  }

  private layOut(cards: readonly ActView353CardVo[]): void {
    this.ui.cardLayer.setData(cards);
    for (const [i, card] of this.cards.entries()) {
      card.placeAt(((i % 3) - 1) * 216, (1 - Math.floor(i / 3)) * 230 - 122);
    }
  }

  /** State of a card, by the records of a reply (`replyRecords`) and those of the player. */
  private getProxyDataByKey(key: number, replyRecords: Records = []): ActView353CardVo {
    const type = deckOf(key);
    const part = this.act.read(cardDecks);
    const records = [...replyRecords, ...(part?.data.recordList ?? [])];
    const open = records.find((record) => record.key === key);
    const card = open && this.deckOf(type)?.cards.find(({ code }) => code === open.card);
    if (!card) return { key, type, isBlack: true, score: 0, isHeight: false };
    const { gifts, points: score, isTop: isHeight } = card;
    const [[kind, thing, num] = [0, 0, 0]] = gifts;
    const itemData = kind ? { type: kind, code: thing, num } : undefined;
    return { key, type, isBlack: false, itemData, score, isHeight };
  }

  private deckOf(deck: Deck) {
    return this.act.read(cardDecks)?.config[requestOf(deck) - 1];
  }

  private canPay(deck: Deck, showTip = false): boolean {
    const cost = this.deckOf(deck)?.price ?? [];
    return cost.length > 0 && EntityDataLoader.Ins.checkEnough(cost, showTip, EntityGetWayType.Panel);
  }

  private get faceDown(): number | undefined {
    return places.find((place) => this.getProxyDataByKey(keyOf(this.deck, place)).isBlack);
  }

  private updateRed(): void {
    this.ui.upStarRed.active = this.canPay(Deck.Flowers);
    this.ui.upStarRed1.active = this.canPay(Deck.Bamboo);
  }

  // --- one card ---

  private clickFun(place: number): void {
    if (this.isPlaying) return;
    if (!this.getProxyDataByKey(keyOf(this.deck, place)).isBlack) PopMgr.Ins.show(i18n('已经翻开'));
    else if (this.canPay(this.deck, true)) this.proxy_filpCard(place);
  }

  private proxy_filpCard(place: number, half?: number, after?: () => void): void {
    const key = keyOf(this.deck, place);
    const args = { actionType: ActView353ActionType.actionType3, id: requestOf(this.deck), num: key };
    this.takeTurn(args, (info, end) => {
      // The record may come with the reply, or with the player's data shortly after it.
      const faceOf = () => this.getProxyDataByKey(key, cardDecks.data(info).recordList);
      const done = () => {
        this.hasNextCard = after !== undefined;
        end();
        this.hasNextCard = false;
        after?.();
      };
      this.cards[place - 1]?.flipCard(faceOf, done, half);
    });
  }

  // --- all at once ---

  private _flipAllCard(): void {
    if (this.isPlaying || !this.act.read(cardDecks)) return;
    const isOver = this.faceDown === undefined;
    CommonModule.Ins.showCommonTip({
      activityCode: this.code,
      commonTips: i18n(
        isOver
          ? '您已经全部翻开本轮所有牌，是否进行下一轮翻牌？'
          : '一键翻牌将直接翻开所有9张花牌，是否确认？',
      ),
      cb: true,
      source: DONT_ASK_KEY,
      onConfirm: () => {
        if (this.isPlaying || !this.root.activeInHierarchy) return;
        if (isOver) this._refreshView();
        else if (this.canPay(this.deck, true)) {
          this.gathered = [];
          this._autoFlipCardOne();
        }
      },
    });
  }

  private _autoFlipCardOne(): void {
    const place = this.faceDown;
    if (!this.canPay(this.deck)) this._stopAutoFlip(i18n('道具不足，停止自动翻牌'));
    else if (place === undefined) this._stopAutoFlip(i18n('已经全部翻开，停止自动翻牌'));
    else this.proxy_filpCard(place, FAST_HALF_TURN, () => this._autoFlipCardOne());
  }

  private _stopAutoFlip(why?: string): void {
    const { gathered = [] } = this;
    this.gathered = undefined;
    if (why) PopMgr.Ins.show(why);
    for (const reply of gathered) this.shownReplies.add(reply);
    // Shown even if the page has closed, but not after the player has left the game.
    clock.after(0, () => {
      if (GameMgr.Ins.inGame) this.showRewards(gathered);
    });
  }

  private showRewards(replies: readonly ActivityReply[]): void {
    const entityList = new RewardList();
    for (const { clientReward } of replies) {
      const rewards = EntityDataParser.Ins.getRewardFromSClientReward(clientReward);
      if (rewards) entityList.addList(rewards.rewardList);
    }
    if (entityList.length) UIMgr.Ins.open(CommonRewardView, UILayerType.View, { entityList });
  }

  // --- a new round ---

  private _refreshView(): void {
    if (this.isPlaying) return;
    const open = places.map((place) => this.getProxyDataByKey(keyOf(this.deck, place)));
    if (!open.some(({ isHeight }) => isHeight)) {
      PopMgr.Ins.show(i18n('未获得最高级奖励，不可重置'));
      return;
    }
    const args = { actionType: ActView353ActionType.actionType1, id: requestOf(this.deck) };
    this.takeTurn(args, (_, end) => {
      for (const [i, card] of this.cards.entries()) {
        const type = this.deck;
        const hiddenCard = { key: keyOf(type, i + 1), type, isBlack: true, score: 0, isHeight: false };
        card.movefun(hiddenCard, i ? undefined : end);
      }
    });
  }
}
