import { Motions } from '#engine/motion/Motions';
import { tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { BaseView } from '#framework/view/base/BaseView';
import { PopMgr } from '#framework/view/PopMgr';
import { UIEventType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BattleModule } from '#module/battle/BattleModule';
import { BattleShellView } from '#module/battle/views';
import type { BattleVo } from '#module/battle/vos/BattleVo';
import { BattleFormationModule } from '#module/formation/BattleFormationModule';
import type { DressedHero } from '#module/hero/HeroDataLoader';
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

const ENTER_TIME = 0.3;
/** Seconds between updates. */
const UPDATE_INTERVAL = 0.1;
/** Seconds after which the screen stops waiting for a match's battle. */
const BATTLE_TIMEOUT = 12;

enum Step {
  Searching,
  Found,
  Started,
}

export interface MatchData {
  /** A battle to show instead of searching for one. */
  readonly found?: BattleVo;
}

/** Searches for an opponent, then shows both players until the match begins. */
export class QualifyingMatchView extends BaseView<MatchData | undefined> {
  /** Seconds from the end of the search until the match begins by itself. */
  static readonly AutoCloseTime = AUTO_CLOSE_TIME;
  /** Minimum seconds of the search. */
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
  /** Time when the search began. */
  private searchTime = 0;
  /** Time when the opponent was found. */
  private foundTime = 0;
  private battle = '';
  private readonly motions = new Motions();

  override updateView(data?: MatchData): void {
    const { ours, theirs, startWords, skipWords } = this.ui;
    this.step = Step.Searching;
    this.battle = '';
    this.searchTime = TimeMgr.timestamp;
    startWords.node.active = false;
    skipWords.node.active = false;
    ours.data = ownDuelist();
    theirs.data = undefined;
    this.animateIn();
    if (data?.found) this.reveal(data.found);
    else QualifyingModule.Ins.startMatch();
    this.timers.every(UPDATE_INTERVAL, this.updateStep);
  }

  override addEvents(): void {
    const store = QualifyingModule.Ins;
    this.onTap(this.ui.btn_skip, () => this.step === Step.Found && this.start());
    this.hear(store, QualifyingModuleEventType.MatchFail, this.onFail);
    this.hear(store, QualifyingModuleEventType.StartBattle, this.onStarted);
    // Stays open until the battle's screen is, to cover the transition.
    this.hear(UIMgr.Ins, UIEventType.Open, (name) => {
      if (name === BattleShellView.name) this.close(false);
    });
  }

  override onClose(): void {
    this.motions.stop();
  }

  /** Moves both players in from the sides, then shows the crossed swords. */
  private animateIn(): void {
    const { ours, theirs, clash } = this.ui;
    const distance = Math.max(720, this.root.width);
    for (const [band, from] of [
      [ours, -distance],
      [theirs, distance],
    ] as const) {
      band.node.x = from;
      this.motions.run(tween(band.node).to(ENTER_TIME, { x: 0 }, { easing: 'OutQuad' }));
    }
    clash.setScale(0);
    this.motions.run(tween(clash).delay(ENTER_TIME).to(0.2, { scale: 1 }, { easing: 'OutBack' }));
  }

  private updateStep(): void {
    const waited = TimeMgr.timestamp - this.searchTime;
    if (this.step === Step.Searching) {
      const battle = BattleModule.Ins.getBattleByUUID(QualifyingModule.Ins.awaitedBattle);
      if (battle && waited >= MATCH_ANIM_TIME) this.reveal(battle);
      else if (waited > BATTLE_TIMEOUT) this.onFail();
    } else if (this.step === Step.Found) {
      const left = Math.ceil(AUTO_CLOSE_TIME - (TimeMgr.timestamp - this.foundTime));
      if (left > 0) this.ui.startWords.string = i18n('${0}s后自动开始比赛', left);
      else this.start();
    } else if (waited > BATTLE_TIMEOUT + AUTO_CLOSE_TIME) this.close(false);
  }

  private reveal(battle: BattleVo): void {
    this.step = Step.Found;
    this.battle = battle.uuid;
    this.foundTime = TimeMgr.timestamp;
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

const dressed = ({ code, dermaCode }: { code: number; dermaCode: number }): DressedHero => ({
  type: EntityType.EEntityTypeHero,
  code,
  dermaCode,
});

/** The player with the team for the ladder. */
function ownDuelist(): Duelist {
  const formation = BattleFormationModule.Ins;
  return {
    name: PlayerModule.Ins.playerInfo?.name ?? '',
    skin: SummonerModule.Ins.info?.dermaCode ?? 0,
    level: QualifyingModule.Ins.level,
    fightCap: formation.getFightCap(formation.getTeamId(Feature.Qualifying)),
    heroes: formation.getOnPosHerosInfo(Feature.Qualifying).map(dressed),
  };
}

type Team = BattleVo['teams'][number];

const duelist = ({ baseInfo, entities }: Team, level: number): Duelist => ({
  name: baseInfo?.name ?? '',
  skin: baseInfo?.dermaCode ?? 0,
  level,
  fightCap: baseInfo?.fightCap ?? 0,
  heroes: [...entities].filter(({ type }) => type !== FighterKind.CallEntity).map(dressed),
});
