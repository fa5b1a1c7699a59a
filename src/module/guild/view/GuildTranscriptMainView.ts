import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import type { Triple } from '#config/column/columns';
import type { GuildTranscriptLO } from '#config/table/guild';
import { BTN_COLOR } from '#core/constant/ClientEnum';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { showDot } from '#framework/service/notice/showDot';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { ROLE_ACTION } from '#framework/view/model/ROLE_ACTION';
import { RoleSpine } from '#framework/view/model/RoleSpine';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { commonProgressBar } from '#framework/view/widget/commonProgressBar';
import { BagModule } from '#module/bag/BagModule';
import { CommonModule } from '#module/common/CommonModule';
import { openRules } from '#module/common/openRules';
import { BattleFormationComponent } from '#module/formation/items/BattleFormationComponent';
import { NoticeType } from '#module/notice/NoticeType';
import { EntityType, Feature } from '#proxy/proto/CommonProto';
import { BOSS_TICKET } from '#rules/guild/bossTries';
import { i18n } from '#runtime/i18n';
import { bossFigure, lifeOf } from '../bossFigure';
import { openBossRewards, openWithBoss, ownDamage } from '../bossRanks';
import { type BossTry, nextTry, TryKind } from '../bossTry';
import { GuildModuleEventType as Event, GuildModule } from '../GuildModule';
import { guildRequests } from '../guildRequests';
import type { GuildTranscriptRankItemVo } from '../items/GuildTranscriptRankItem';
import { GuildTranscriptBossListView } from '../views';
import { GuildBaseView } from './GuildBaseView';

/** Seconds for which the challenge button is hidden after a tap. */
const BUTTON_PAUSE = 1;

/** The boss that the whole guild fights: its life, the ranking by damage, and the button to fight it. */
export class GuildTranscriptMainView extends GuildBaseView {
  override skinName = 'guild/prefabs/view/guildTranscriptMainView';
  override isOpaque = true;
  private readonly ui = this.parts({
    back_btn: GameButton,
    help_btn: GameButton,
    reward_btn: GameButton,
    boss_list_btn: GameButton,
    challenge_btn: ColorCostBtnComponent,
    rank_list: ScrollerListComponent,
    boss_name_lb: Label,
    my_rank_lb: Label,
    my_damage_lb: Label,
    blood_pro: commonProgressBar,
    model: RoleSpine,
    boss_killed_img: Node,
    battleFormationComponent: BattleFormationComponent,
  });

  override init(): void {
    this.ui.battleFormationComponent.moduleId = Feature.GuildTranscript;
    this.ui.model.isFlipX = true;
  }

  override initRunData(): void {
    const store = GuildModule.Ins;
    if (!store.guildTranscriptInfo) guildRequests.boss();
    else if (this.row) store.fetchGuildTranscriptDate(this.row.id);
  }

  override updateView(): void {
    this.drawTry();
    this.drawFight();
  }

  override addEvents(): void {
    const { ui } = this;
    const store = GuildModule.Ins;
    this.onTap(ui.back_btn, () => this.close());
    this.onTap(ui.boss_list_btn, () => UIMgr.Ins.open(GuildTranscriptBossListView, UILayerType.View));
    this.onTap(ui.reward_btn, this.showRewards);
    this.onTap(ui.challenge_btn, this.challenge);
    this.onTap(ui.help_btn, () => openRules(Feature.GuildTranscript));
    // After a fight this screen opens without the hall, which otherwise handles an expulsion.
    this.leaveWithGuild();
    this.hear(store, Event.GuildTranscriptInfoUpdate, () => this.updateView());
    this.hear(store, Event.GuildTranscriptBossInfoUpdate, this.onBossNews);
    this.hear(BagModule.Ins.counts, BOSS_TICKET, this.drawTry);
    showDot(this, NoticeType.GuildBoss, ui.challenge_btn.node);
  }

  override onClose(): void {
    this.endPause();
  }

  private get row(): GuildTranscriptLO | undefined {
    return GuildModule.Ins.shownBoss;
  }

  private get bossInfo() {
    return GuildModule.Ins.getAllGuildTranscriptBossInfo().get(this.row?.id ?? 0);
  }

  private get next(): BossTry {
    const tickets = BagModule.Ins.getItemNumByID(BOSS_TICKET);
    return nextTry(GuildModule.Ins.guildTranscriptInfo, tickets);
  }

  private onBossNews(): void {
    const store = GuildModule.Ins;
    const { row } = this;
    if (row && !store.getAllGuildTranscriptBossInfo().has(row.id)) store.fetchGuildTranscriptDate(row.id);
    this.drawFight();
  }

  /** Shows the boss's life and the ranking by damage. */
  private drawFight(): void {
    const { ui, bossInfo } = this;
    const { left, full } = lifeOf(bossInfo);
    ui.blood_pro.init(left, full);
    ui.boss_killed_img.active = GuildModule.Ins.isLastBossKilled();
    const { rank, num } = ownDamage(bossInfo);
    ui.my_rank_lb.string = rank ? i18n('我的排名：${0}名', rank) : i18n('我的排名：未上榜');
    ui.my_damage_lb.string = i18n('总伤害：${0}', NumberFormatUtils.formatNumStyle1(num));
    ui.rank_list.setData(
      [...(bossInfo?.killInfo ?? [])].map(
        ({ baseInfo, num: damage }, place): GuildTranscriptRankItemVo => ({
          alterOptiId: baseInfo?.playerId,
          baseInfo,
          num: damage,
          rank: place + 1,
        }),
      ),
      { keepPlace: true },
    );
  }

  /** Shows the boss, and how the next fight is paid. */
  private drawTry(): void {
    const { ui, row, next } = this;
    const figure = row && bossFigure(row);
    if (figure) {
      ui.model.source = figure.model;
      ui.model.play(ROLE_ACTION.DJ, true);
      ui.boss_name_lb.string = figure.name;
    }
    const { challenge_btn: button } = ui;
    const isOver = GuildModule.Ins.isLastBossKilled();
    button.color = BTN_COLOR.YELLOW;
    button.string = i18n('挑战(${0}/${1})', next.used, next.total);
    if (next.price) button.cost = next.price;
    else if (next.kind === TryKind.Ticket) {
      // A fight takes one ticket; the button shows how many the player has.
      const num = BagModule.Ins.getItemNumByID(BOSS_TICKET);
      button.cost = { type: EntityType.EEntityTypeItem, code: BOSS_TICKET, num };
    } else button.writeCost('', i18n(buttonTexts[next.kind]));
    button.isGrey = isOver || next.kind === TryKind.None;
  }

  private showRewards(): void {
    const { row } = this;
    if (row) openWithBoss(this.root, row.id, (info) => openBossRewards(row, info));
  }

  private challenge(): void {
    const { kind, price } = this.next;
    const store = GuildModule.Ins;
    if (store.mustWaitForBoss()) return;
    // Just after joining a guild, or after a lost reply, the number of free tries is unknown.
    if (!store.guildTranscriptInfo) guildRequests.boss();
    else if (store.isLastBossKilled()) PopMgr.Ins.show(i18n('已被击倒'));
    else if (kind === TryKind.None) PopMgr.Ins.show(i18n('挑战次数不足'));
    else if (price) this.buy(price);
    else this.fight(kind === TryKind.Ticket);
  }

  private buy(price: Triple): void {
    CommonModule.Ins.showCommonTip({
      costTips: '，进行本次挑战吗？',
      cost: [price],
      cb: true,
      source: 'GuildTranscriptchallengeBoss',
      clickBtnClose: true,
      onConfirm: () => {
        if (EntityDataLoader.Ins.checkEnough([price], true)) this.fight(true);
      },
    });
  }

  private fight(isPaid: boolean): void {
    GuildModule.Ins.fightBoss(isPaid);
    this.ui.challenge_btn.node.active = false;
    this.timers.after(BUTTON_PAUSE, this.endPause);
  }

  private endPause(): void {
    this.ui.challenge_btn.node.active = true;
  }
}

/** Texts on the challenge button in place of a price. */
const buttonTexts: Readonly<Record<TryKind, string>> = {
  [TryKind.Free]: '免费',
  [TryKind.Paid]: '继续挑战',
  [TryKind.Buy]: '',
  [TryKind.Ticket]: '',
  [TryKind.None]: '挑战次数不足',
};
