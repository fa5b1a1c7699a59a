import { type Tween, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BtnEventType, GameButton } from '#extension/game/GameButton';
import { BaseView } from '#framework/view/base/BaseView';
import { PopMgr } from '#framework/view/PopMgr';
import { UIEventType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BattleModule } from '#module/battle/BattleModule';
import { BattleShellView } from '#module/battle/views';
import type { BattleVo } from '#module/battle/vos/BattleVo';
import { BattleFormationModule } from '#module/formation/BattleFormationModule';
import { PlayerModule } from '#module/player/PlayerModule';
import { SummonerModule } from '#module/summoner/SummonerModule';
import { FighterKind } from '#proxy/proto/BattleProto';
import { EntityType, Feature } from '#proxy/proto/CommonProto';
import { i18n } from '#runtime/i18n';
import { TimeMgr } from '#runtime/TimeMgr';
import { type Duelist, DuelistBand } from '../items/DuelistBand';
import { oldLevels } from '../oldLevels';
import { AUTO_CLOSE_TIME, MATCH_ANIM_TIME } from '../QualifyingEnum';
import { QualifyingModule, QualifyingModuleEventType } from '../QualifyingModule';

const COME_TIME = 0.3;
const LOOK = 0.1;
/** A match whose battle hasn't come after so many seconds is waited for no longer. */
const PATIENCE = 12;

enum Step {
  Searching,
  Found,
  Started,
}

export interface MatchData {
  /** A match that has been found already. */
  readonly found?: BattleVo;
}

/** Looks for an opponent, and shows the two who meet until the match begins. */
export class QualifyingMatchView extends BaseView<MatchData | undefined> {
  /** Seconds until the match begins by itself, and until somebody is found. */
  static readonly AutoCloseTime = AUTO_CLOSE_TIME;
  static readonly MatchAnimTime = MATCH_ANIM_TIME;

  override skinName = 'qualifying/prefabs/qualifyingMatchView';
  private readonly ui = this.parts({
    ours: DuelistBand,
    theirs: DuelistBand,
    clash: Node,
    btn_skip: GameButton,
    startWords: Label,
    skipWords: Label,
  });
  private step = Step.Searching;
  private timer = 0;
  /** Seconds since the search has begun, and when the opponent was found. */
  private begun = 0;
  private found = 0;
  private battle = '';
  private readonly motions = new Set<Tween<Node>>();

  override updateView(data?: MatchData): void {
    const { ours, theirs, startWords, skipWords } = this.ui;
    this.step = Step.Searching;
    this.battle = '';
    this.begun = TimeMgr.timestamp;
    startWords.node.active = false;
    skipWords.node.active = false;
    ours.data = ownDuelist();
    theirs.data = undefined;
    this.comeIn();
    if (data?.found) this.reveal(data.found);
    else QualifyingModule.Ins.startMatch();
    TimeMgr.remove(this.timer);
    this.timer = TimeMgr.callInterval(LOOK, this.look, this);
  }

  override addEvents(): void {
    const store = QualifyingModule.Ins;
    this.hear(this.ui.btn_skip, BtnEventType.OnTouchTap, () => this.step === Step.Found && this.start());
    this.hear(store, QualifyingModuleEventType.MatchFail, this.onFail);
    this.hear(store, QualifyingModuleEventType.StartBattle, this.onStarted);
    // Until the battle stands there, this covers the way to it.
    this.hear(UIMgr.Ins, UIEventType.Open, (name) => {
      if (name === BattleShellView.name) this.close(false);
    });
  }

  override onClose(): void {
    TimeMgr.remove(this.timer);
    for (const motion of this.motions) motion.stop();
    this.motions.clear();
  }

  /** Both bands come from their sides, and the swords meet. */
  private comeIn(): void {
    const { ours, theirs, clash } = this.ui;
    const wide = Math.max(720, this.root.width);
    for (const [band, from] of [
      [ours, -wide],
      [theirs, wide],
    ] as const) {
      band.node.x = from;
      this.run(tween(band.node).to(COME_TIME, { x: 0 }, { easing: 'OutQuad' }));
    }
    clash.setScale(0);
    this.run(tween(clash).delay(COME_TIME).to(0.2, { scale: 1 }, { easing: 'OutBack' }));
  }

  private run(motion: Tween<Node>): void {
    this.motions.add(motion.start());
  }

  private look(): void {
    const waited = TimeMgr.timestamp - this.begun;
    if (this.step === Step.Searching) {
      const battle = BattleModule.Ins.getBattleByUUID(QualifyingModule.Ins.awaitedBattle);
      if (battle && waited >= MATCH_ANIM_TIME) this.reveal(battle);
      else if (waited > PATIENCE) this.onFail();
    } else if (this.step === Step.Found) {
      const left = Math.ceil(AUTO_CLOSE_TIME - (TimeMgr.timestamp - this.found));
      if (left > 0) this.ui.startWords.string = i18n('${0}s后自动开始比赛', left);
      else this.start();
    } else if (waited > PATIENCE + AUTO_CLOSE_TIME) this.close(false);
  }

  private reveal(battle: BattleVo): void {
    this.step = Step.Found;
    this.battle = battle.uuid;
    this.found = TimeMgr.timestamp;
    const records = [...(QualifyingModule.Ins.info?.battleRecordL ?? [])];
    const levels = oldLevels(records.findLast(({ battleUuid }) => battleUuid === battle.uuid));
    const [ours, theirs] = battle.teams;
    this.ui.ours.data = duelist(ours, levels?.[0] || QualifyingModule.Ins.level);
    this.ui.theirs.data = duelist(theirs, levels?.[1] ?? 0);
    this.ui.startWords.node.active = true;
    this.ui.skipWords.node.active = true;
    this.ui.startWords.string = i18n('${0}s后自动开始比赛', AUTO_CLOSE_TIME);
  }

  private start(): void {
    QualifyingModule.Ins.dispatchEvent(QualifyingModuleEventType.StartBattle, this.battle);
  }

  private onStarted(): void {
    this.step = Step.Started;
  }

  private onFail(): void {
    PopMgr.Ins.show(i18n('暂时没有找到对手，请稍后再试'));
    this.close();
  }
}

/** The player, as he will fight. */
function ownDuelist(): Duelist {
  const formation = BattleFormationModule.Ins;
  return {
    name: PlayerModule.Ins.playerInfo?.name ?? '',
    skin: SummonerModule.Ins.info?.dermaCode ?? 0,
    level: QualifyingModule.Ins.level,
    fightCap: formation.getFightCap(formation.getTeamId(Feature.Qualifying)),
    heroes: formation
      .getOnPosHerosInfo(Feature.Qualifying)
      .map(({ code }) => ({ type: EntityType.EEntityTypeHero, code })),
  };
}

type Team = BattleVo['teams'][number];

const duelist = ({ baseInfo, entities }: Team, level: number): Duelist => ({
  name: baseInfo?.name ?? '',
  skin: baseInfo?.dermaCode ?? 0,
  level,
  fightCap: Number(baseInfo?.fightCap ?? 0),
  heroes: [...entities]
    .filter(({ type }) => type !== FighterKind.CallEntity)
    .map(({ code }) => ({ type: EntityType.EEntityTypeHero, code })),
});
