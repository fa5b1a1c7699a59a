import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { BaseView } from '#framework/view/base/BaseView';
import { ListEvent } from '#framework/view/list/Cell';
import { ListView } from '#framework/view/list/ListView';
import { NodeUtils } from '#framework/view/NodeUtils';
import { TimerComponent } from '#framework/view/text/TimerComponent';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { UIUtils } from '#framework/view/UIUtils';
import { CommonModule } from '#module/common/CommonModule';
import { openRules } from '#module/common/openRules';
import { SkillDetailPanel } from '#module/heroSkill/views';
import { isMe } from '#module/player/isMe';
import { RankModule } from '#module/rank/RankModule';
import type { RankReply } from '#module/rank/RankTab';
import { CommonRankAndRewardPanel } from '#module/rank/views';
import { Feature } from '#proxy/proto/CommonProto';
import { RankingType } from '#proxy/proto/RankingProto';
import { lastWave } from '#rules/canyon/waves';
import { i18n } from '#runtime/i18n';
import { CanyonEventType, CanyonModule } from '../CanyonModule';
import { canyonTimeLeft, isCanyonOpen } from '../canyonTime';
import { CanyonBossComp } from '../items/CanyonBossComp';
import type { CanyonRank } from '../items/CanyonRankItem';
import type { CanyonStep } from '../items/CanyonStepItem';
import { CanyonTeamComp } from '../items/CanyonTeamComp';
import { nextBoss } from '../nextBoss';
import { allTalents, type TalentLooks } from '../talentLooks';
import { inCanyon } from '../teamLevels';

/** Number of waves shown before each boss, and number of rows in the ranking. */
const [WAVES_SHOWN, RANKS_SHOWN] = [4, 3];

/** Main screen of the canyon: this week's progress, the team, the ranking and the way to the next wave. */
export class CanyonMainView extends BaseView {
  override skinName = 'canyon/prefabs/canyonMainView';
  override isOpaque = true;
  private readonly ui = this.parts({
    lb_time: TimerComponent,
    caption: Label,
    steps: ListView,
    wayWords: Label,
    nextBoss: CanyonBossComp,
    talents: ListView,
    team: CanyonTeamComp,
    btn_team: GameButton,
    ranks: ListView,
    btn_rank: GameButton,
    btn_claim: CommonButtonComponent,
    chestDot: Node,
    btn_sweep: CommonButtonComponent,
    btn_guard: CommonButtonComponent,
    triesTag: GameSprite,
    triesWords: Label,
    btn_add: GameButton,
    btn_help: GameButton,
    btn_close: GameButton,
  });

  override updateView(): void {
    const { ui } = this;
    const { wave } = CanyonModule.Ins;
    const isOpen = isCanyonOpen();
    const left = canyonTimeLeft();
    ui.caption.string = i18n(isOpen ? '本轮还有' : '下一轮还有');
    ui.lb_time.startTimer(left);
    this.drawWay(wave);
    this.drawTeam();
    this.drawTalents();
    this.drawButtons();
    RankModule.Ins.getRankList(RankingType.RankingTypeCanyon, 0, 0, (reply) => {
      if (this.isInit && reply && !reply.err) this.drawRanks(reply);
    });
  }

  override addEvents(): void {
    const { ui } = this;
    const store = CanyonModule.Ins;
    this.onTap(ui.btn_close, () => CommonModule.Ins.switchMainState(Feature.Campaign, true));
    this.onTap(ui.btn_guard, () => store.guard());
    this.onTap(ui.btn_sweep, () => store.sweep());
    this.onTap(ui.btn_claim, () => store.claimChests());
    this.onTap(ui.btn_add, () => store.offerTries());
    this.onTap(ui.btn_team, () => store.openTeam());
    this.onTap(ui.btn_rank, () =>
      UIMgr.Ins.open(CommonRankAndRewardPanel, UILayerType.View, { configName: 'CanyonRank' }),
    );
    this.onTap(ui.btn_help, () => openRules(Feature.Canyon));
    this.hear(ui.talents, ListEvent.ListItemTouched, (_, talent, node) => {
      const { code } = talent as TalentLooks;
      UIMgr.Ins.open(SkillDetailPanel, UILayerType.Tooltip, { code, posInfo: NodeUtils.placeOf(node) });
    });
    this.hear(store, CanyonEventType.StageInfoUpdate, this.updateView);
    this.hear(store, CanyonEventType.HeroListUpdate, this.drawTeam);
    this.hear(store, CanyonEventType.BuffInfoUpdate, () => {
      this.drawTalents();
      this.drawButtons();
    });
  }

  override onClose(): void {
    this.ui.lb_time.stopTimer();
  }

  private drawWay(wave: number): void {
    const { steps, wayWords, nextBoss: signs } = this.ui;
    const boss = nextBoss(wave)?.wave ?? lastWave();
    const waves = Array.from({ length: WAVES_SHOWN }, (_, i): CanyonStep => {
      return { wave: boss - WAVES_SHOWN + i, current: wave };
    });
    steps.setData(waves);
    signs.showFrom(Math.min(wave, lastWave()));
    if (wave > lastWave()) wayWords.string = i18n('本轮全部守住了');
    else if (boss > wave) wayWords.string = i18n('还有${0}波遇到BOSS', boss - wave);
    else wayWords.string = i18n('BOSS来了');
  }

  private drawTeam(): void {
    const { formation } = CanyonModule.Ins;
    this.ui.team.setData({
      uuid2PosMap: Object.fromEntries(formation.map(([place, uuid]) => [uuid, place])),
      getHeroInfoFunc: inCanyon(formation),
    });
  }

  private drawTalents(): void {
    this.ui.talents.setData(allTalents(CanyonModule.Ins.talents));
  }

  private drawButtons(): void {
    const { ui } = this;
    const store = CanyonModule.Ins;
    const { canSweep, triesLeft, wave, chests, isNewRound, isUnderWay, isOver, offers, canBuy } = store;
    ui.btn_sweep.node.active = canSweep;
    ui.btn_claim.node.active = !canSweep;
    ui.chestDot.active = !canSweep && chests.length > 0;
    UIUtils.setGrey(ui.btn_claim.node, !chests.length);
    if (isUnderWay && offers.length) ui.btn_guard.string = i18n('选择天赋');
    else ui.btn_guard.string = isOver ? i18n('下周再来') : i18n('守卫第${0}波', wave);
    UIUtils.setGrey(ui.btn_guard.node, !isNewRound && !isUnderWay && !canBuy);
    ui.triesTag.node.active = !isOver;
    ui.triesTag.source = triesLeft > 0 ? 'kit/tag_3' : 'kit/tag_6';
    // On the left, as the button with the plus covers the tag's right end.
    NoticeMgr.Ins.setNoticeImg(ui.triesTag.node, isNewRound || isUnderWay, { x: -61, y: 17 });
    ui.triesWords.string = i18n('机会 ${0}', triesLeft);
    ui.btn_add.node.active = canBuy;
  }

  /** Shows the first ranks. The player replaces the last one, unless already among them. */
  private drawRanks({ ranks, selfRank }: RankReply): void {
    const rows = Array.from(ranks, (rankData): CanyonRank => {
      return { rankData, isOwn: isMe(rankData.playerBaseInfo?.playerId) };
    }).slice(0, RANKS_SHOWN);
    if (selfRank && rows.every(({ isOwn }) => !isOwn))
      rows[RANKS_SHOWN - 1] = { rankData: selfRank, isOwn: true };
    this.ui.ranks.setData(rows.filter(Boolean));
  }
}
