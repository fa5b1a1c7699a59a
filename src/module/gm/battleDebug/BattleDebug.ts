/*
 * Plays a typed skill between one unit and up to five enemies, and measures its time to the first
 * hit and its total time. No simulation runs here: `hit` makes up each result, and `play` wraps
 * the results in a round and queues the trees for them. When the battle state ends, `finish` shows
 * the times and loads the trees again, after which `onSkillsLoaded` builds a fresh line-up.
 * `isReady` blocks plays during that loading, and `isPlaying` lets `update` repeat the play while
 * the toggle is on.
 */
import { SkillBaseLO } from '#config/table/skills';
import { SettingModule } from '#core/setting/SettingModule';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { type EditBox, EditBoxEvent } from '#engine/text/edit/EditBox';
import type { Label } from '#engine/text/Label';
import type { Slider } from '#engine/ui/Slider';
import type { Toggle } from '#engine/ui/Toggle';
import { BaseComponent } from '#extension/components/BaseComponent';
import type { GameButton } from '#extension/game/GameButton';
import { extAssetMgr } from '#extension/resources/ExtAssetMgr';
import { BattleData, type BattleEntityData } from '#framework/battle/data/BattleDataDefine';
import { BattlePathUtils } from '#framework/battle/data/BattlePathUtils';
import { BattleResVo } from '#framework/battle/data/BattleResVo';
import type { BaseNode } from '#framework/battle/tree/BaseNode';
import { BehaviorTree } from '#framework/battle/tree/BehaviorTree';
import { BehaviorTreeParserFactory } from '#framework/battle/tree/BehaviorTreeParserFactory';
import { BattleStateEvents } from '#framework/battle/tree/Blackboard';
import {
  SkillBTDataLoader,
  SkillBTDataLoaderEvent,
  type SkillVo,
} from '#framework/battle/tree/SkillBTDataLoader';
import type { BattleBlackboard } from '#module/battle/BattleBlackboard';
import { BattleBuilderContext } from '#module/battle/tree/BattleBuilderContext';
import { BattleBuilderMgr } from '#module/battle/tree/BattleBuilderMgr';
import { BattleRoundVo } from '#module/battle/vos/BattleRoundVo';
import { openAudio } from '#module/setting/openAudio';
import { SBattleRes_BattleDef_S2C, SBattleRound_BattleDef_S2C } from '#proxy/proto/BattleDefProto';
import { BattleType } from '#proxy/proto/BattleProto';
import { clock } from '#runtime/Clock';
import { i18n } from '#runtime/i18n';
import { loadSkillsAnew } from '../scene/loadSkillsAnew';
import { SpeedControl } from '../scene/SpeedControl';
import { unitOf } from '../scene/unitOf';
import { BattleDebugCacheVo } from './BattleDebugCacheVo';
import { MoveBackNode } from './MoveBackNode';

const CACHE_KEY = 'BattleDebugCacheVo';
const BATTLE_UUID = 'debug';
/** Entity ids of the player's unit and its enemies. */
const PLAYER_ENTITY = 1105;
/**
 * The typed number takes that many ids from the front, so the list's length is also the largest
 * number of enemies.
 */
const ENEMY_ENTITIES = [2101, 2102, 2103, 2104, 2105];
const ENEMY_CODE = 41000109;
const LIFE = 100;
const ANGER_PER_HIT = 10;
/** Status of the hits on enemies: the `Restraint` bit of `EffectStatus`. */
const HIT_STATUS = 8;
/**
 * Upper bounds that are not reached themselves: the damage is 0 to 999,999 for an enemy and 0 to
 * 99 for the player's unit.
 */
const [MAX_DAMAGE_TO_ENEMY, MAX_DAMAGE_TO_PLAYER] = [1_000_000, 100];

/** Measured times of the running skill, in milliseconds. */
interface Timing {
  /**
   * Compared with the skill of each hit, so that hits of other skills do not count as this one's
   * first.
   */
  readonly skillId: number;
  readonly start: number;
  /** Time from the start to the skill's first hit. */
  preparation: number;
}

/**
 * `playSkill` makes one only when the player's unit and at least one enemy exist, so callers may
 * take the first enemy without a check.
 */
interface LineUp {
  readonly player: BattleEntityData;
  readonly enemies: readonly BattleEntityData[];
}

/**
 * Both ids are numbers other than 0, as `readSkill` refuses anything else.
 */
interface Skill {
  readonly skillId: number;
  readonly effectId: number;
}

/** Test scene that plays and measures one skill's tree. The trees are loaded again after each play. */
export class BattleDebug extends BaseComponent {
  /**
   * These names match the fields below and must change together with them.
   */
  static settings: readonly string[] = [
    ...['playerCode', 'enemyNum', 'skillID', 'effectID', 'rateText', 'rateSlider', 'replace', 'log_label'],
    ...['log_label_2', 'btn_play', 'btn_playEntity', 'btn_time', 'btn_reload'],
    ...['render', 'behaviorTree', 'skillConfigPath'],
  ];

  playerCode!: EditBox;
  enemyNum!: EditBox;
  skillID!: EditBox;
  effectID!: EditBox;
  rateText!: EditBox;
  rateSlider!: Slider;
  replace!: Toggle;
  log_label!: Label;
  log_label_2!: Label;
  btn_play!: GameButton;
  btn_playEntity!: GameButton;
  btn_time!: GameButton;
  btn_reload!: GameButton;
  render!: BattleBlackboard;
  behaviorTree!: BehaviorTree;
  skillConfigPath = BattlePathUtils.getSkillConfigPath();
  private isReady = false;
  /**
   * Tells whether the last attempt to play found units on both sides. It stays true after a play
   * ends, which is what allows the replay in `update`.
   */
  private isPlaying = false;
  /**
   * Set when a play starts and removed in `finish`; hits that arrive without it are not measured.
   */
  private timing: Timing | undefined;
  private readonly battle = new BattleData();
  /**
   * `hit` changes the life and anger of these objects, so the changes carry over from play to play
   * until `build` replaces the units.
   */
  private entities: BattleEntityData[] = [];
  private readonly context = new BattleBuilderContext();
  private speed!: SpeedControl;
  /** Number of results, which also gives each its `idxID`. */
  private results = 0;

  override onLoad(): void {
    extAssetMgr.init();
    BehaviorTree.TEST_MODEL = true;
    SettingModule.Ins.loadCacheData();
    openAudio();
    // The same uuid goes into each result and round made below, so that they belong to this
    // battle.
    this.battle.uuid = BATTLE_UUID;
    this.battle.battleType = BattleType.EBattleTypeTest;
    // Must exist before the first `update`, which calls it without a check.
    this.speed = new SpeedControl(this.rateText, this.rateSlider, (rate) => this.updateRate(rate));
    const cache = UserCacheMgr.Ins.getGlobalData(CACHE_KEY, BattleDebugCacheVo);
    if (!cache) return;
    this.playerCode.string = cache.player;
    this.enemyNum.string = cache.enemy;
    this.skillID.string = cache.skillID;
    this.rateText.string = String(cache.rate);
    this.replace.isChecked = cache.replay;
  }

  override start(): void {
    this.onLoadDataFinish();
  }

  override onEnable(): void {
    super.onEnable();
    const { playerCode, enemyNum, btn_play, btn_playEntity, btn_time, btn_reload } = this;
    this.hear(this.node, BattleStateEvents.End, this.finish);
    this.hear(SkillBTDataLoader.Ins, SkillBTDataLoaderEvent.Loaded, this.onSkillsLoaded);
    this.hear(playerCode.node, EditBoxEvent.DidEnd, () => this.onPlayerUpdate());
    this.hear(enemyNum.node, EditBoxEvent.DidEnd, () => this.onEnemyUpdate());
    this.onTap(btn_play, () => this.onPlay());
    this.onTap(btn_playEntity, () => this.onPlayEmtity());
    this.onTap(btn_time, () => this.printTime());
    this.onTap(btn_reload, () => this.reloadRes());
  }

  override update(): void {
    this.speed.update();
    // Replays once the queue is done. While the trees are being loaded again, `playSkill` returns
    // early, so the call is simply repeated in later frames until they are ready.
    if (this.isPlaying && this.replace.isChecked && this.behaviorTree.isDone) this.onPlay();
  }

  onLoadDataFinish(): void {
    // Blocks plays until `onSkillsLoaded` sets it again, so no play starts with trees that are
    // being replaced.
    this.isReady = false;
    // The promise is not awaited, because the outcome arrives through the `Loaded` event.
    void loadSkillsAnew(this.skillConfigPath);
  }

  onPlayerUpdate(): void {
    this.build();
  }

  onEnemyUpdate(): void {
    this.build();
  }

  updateRate(rate: number): void {
    super.log('刷新速率', rate);
    this.render.setTimeScale(rate);
  }

  /**
   * Writes to the label on the screen, replacing its text. Code that wants the inherited log
   * instead must call `super.log`.
   */
  override log(text: string): void {
    this.log_label.string = text;
  }

  // --- commands ---

  /** Plays the chosen skill of the player's unit on all enemies. */
  onPlay(): void {
    // The builder context is kept between plays, so it is emptied here before the round is built.
    this.context.reset();
    this.playSkill(({ player, enemies }, skill) =>
      enemies.map((enemy) => {
        // Damage is a negative value: a random 0.25 gives -250,000. Each enemy gets its own
        // number.
        const value = -Math.floor(MAX_DAMAGE_TO_ENEMY * Math.random());
        return Object.assign(this.hit(player, enemy, value, skill), { status: HIT_STATUS });
      }),
    );
  }

  /** Plays the chosen skill of the first enemy on the player's unit. */
  onPlayEmtity(): void {
    // Uses the typed skill and effect as well, only with source and target exchanged. The other
    // enemies take no part.
    this.playSkill(({ player, enemies: [enemy] }, skill) => [
      this.hit(enemy, player, -Math.floor(MAX_DAMAGE_TO_PLAYER * Math.random()), skill),
    ]);
  }

  /** Logs the estimated duration of each skill's tree. */
  printTime(): void {
    const times: Record<number, number> = {};
    const conducts: Record<number, number> = {};
    const [entityId, sourceId] = [ENEMY_ENTITIES[0], 1101];
    // Skills without a positive `conduct`, or whose tree is not loaded, are left out. The trees
    // are built only to ask for their duration and are not queued, so nothing plays.
    for (const { id, conduct } of SkillBaseLO.store.getValues()) {
      const tree = conduct > 0 ? SkillBTDataLoader.Ins.getSkillVo(conduct) : undefined;
      if (!tree) continue;
      const fields = { entityId, sourceId, skillId: id, effectId: id };
      // One made-up result is enough, but there must be one, as `buildTree` reads source and skill
      // from the first.
      const result = new BattleResVo(Object.assign(new SBattleRes_BattleDef_S2C(), fields), BATTLE_UUID);
      times[id] = durationOf(this.buildTree(tree, [result]));
      conducts[id] = conduct;
    }
    super.log('数据', JSON.stringify(times));
    super.log('数据2', JSON.stringify(conducts));
  }

  reloadRes(): void {
    super.log('重新加载行为树');
    this.onLoadDataFinish();
  }

  /** Called at each hit. */
  _onExeLinster({ skillId }: { readonly skillId: number }): void {
    const { timing } = this;
    // Keeps the first time other than 0: with a start at 5000 and hits at 5300 and 5450, the
    // preparation stays 300.
    if (timing && timing.skillId === skillId) timing.preparation ||= clock.now() - timing.start;
  }

  // --- the line-up ---

  private onSkillsLoaded(error: unknown): void {
    // After a failure `isReady` stays false, so plays do nothing until a later load succeeds.
    if (error) {
      this.log(i18n('技能数据加载失败'));
      return;
    }
    this.isReady = true;
    this.build();
  }

  /** Builds both teams from the present texts of the input boxes. */
  private build(): void {
    const { playerCode, enemyNum, behaviorTree, render } = this;
    this.log('');
    const entities: BattleEntityData[] = [];
    const code = Number(playerCode.string);
    // A text that is no number becomes 0 here. If no unit comes back, the branches below tell a
    // number unknown to the configuration from a text that is no number.
    const player = unitOf(PLAYER_ENTITY, code || 0, 100, LIFE);
    if (player) entities.push(player);
    else if (code) this.log(i18n('单位id有误:${0},请检查配置', playerCode.string));
    else this.log(i18n('单位id有误:${0},请写入数字', playerCode.string));
    const num = Number(enemyNum.string);
    if (num) {
      // Fractions are rounded up and negative numbers count as none: 2.5 gives three enemies, -1
      // gives none and 9 gives all five.
      for (const id of ENEMY_ENTITIES.slice(0, Math.max(0, Math.ceil(num)))) {
        const enemy = unitOf(id, ENEMY_CODE, 101, LIFE);
        if (enemy) entities.push(enemy);
      }
    } else this.log(i18n('敌方数量输入有误:${0},请写入数字', enemyNum.string));
    behaviorTree.reset();
    render.reset();
    // The renderer gets this same array, so `hit` and the display refer to the same units.
    this.entities = entities;
    render.setData(this.battle, [], entities);
    // Only the hit callback is used, to measure the preparation. The others are there because the
    // listener needs them.
    render.aiListener = {
      onExecuteResFor2: (result) => this._onExeLinster(result),
      onExecuteRes() {},
      onSkillPlayDone() {},
      onSetMulDamageInfo() {},
    };
  }

  // --- one play ---

  /** Plays the results of the chosen skill, if there is a unit on each side. */
  private playSkill(resultsOf: (lineUp: LineUp, skill: Skill) => readonly SBattleRes_BattleDef_S2C[]): void {
    if (!this.isReady) return;
    const player = this.entities.find(({ entityId }) => entityId === PLAYER_ENTITY);
    const enemies = this.entities.filter((entity) => entity !== player);
    // Set before the skill is read, so it depends on the units alone. A missing side turns the
    // replay off.
    this.isPlaying = player !== undefined && enemies.length > 0;
    const skill = this.isPlaying ? this.readSkill() : undefined;
    if (!player || !skill) return;
    this.log('');
    // The start is noted before the results are made and queued, so that the first hit finds it.
    this.timing = { skillId: skill.skillId, start: clock.now(), preparation: 0 };
    this.play(skill, resultsOf({ player, enemies }, skill));
    // Reached only when the inputs led to a play, so refused texts are not saved.
    this.saveInputs();
  }

  private readSkill(): Skill | undefined {
    const [skill, effect] = [this.skillID.string, this.effectID.string];
    const [skillId, effectId] = [Number(skill), Number(effect)];
    // The checks run in order and only the first problem is shown. A skill passes if it has either
    // a loaded tree or a row in the table, which lets a tree be tried before a skill uses it.
    if (!skillId) this.log(i18n('技能id输入有误:${0},请写入数字', skill));
    else if (!SkillBTDataLoader.Ins.getSkillVo(skill) && !SkillBaseLO.get(skillId)) {
      this.log(i18n('技能请检查配置不存在:${0}', skill));
    } else if (!effectId) this.log(i18n('效果id输入有误:${0},请写入数字', effect));
    else return { skillId, effectId };
    return undefined;
  }

  /** Makes the result of a hit. The damage is added to the target's life, so that no unit ever dies. */
  private hit(source: BattleEntityData, target: BattleEntityData, value: number, skill: Skill) {
    target.life -= value;
    target.anger += ANGER_PER_HIT;
    // Read after the change, so the result carries the target's state after the hit. With a value
    // of -250, a life of 100 becomes 350.
    const { entityId, life, anger } = target;
    // The counter behind `idxID` runs on across plays, so no two results of this scene share a
    // number.
    const fields = {
      entityId,
      sourceId: source.entityId,
      value,
      life,
      anger,
      idxID: ++this.results,
      ...skill,
    };
    return Object.assign(new SBattleRes_BattleDef_S2C(), fields);
  }

  private play({ skillId }: Skill, results: readonly SBattleRes_BattleDef_S2C[]): void {
    const { behaviorTree, render } = this;
    const round = Object.assign(new SBattleRound_BattleDef_S2C(), {
      roundNum: 1,
      index: 1,
      resNum: results.length,
    });
    round.roundRes.addAll(results);
    const piece = new BattleRoundVo(round, BATTLE_UUID);
    const row = SkillBaseLO.get(skillId);
    // A skill with a row names its tree in `conduct`; without a row, the typed number is itself
    // taken as the id of the tree.
    const tree = SkillBTDataLoader.Ins.getSkillVo(row?.conduct ?? skillId);
    const builder = BattleBuilderMgr.getInstance();
    // A tree can be tested before any skill uses it.
    const unusedTree = !row && tree ? this.buildTree(tree, piece.roundRes) : undefined;
    behaviorTree.add(unusedTree ?? builder.buildWithCommand(piece, this.context));
    // The estimate comes from a separate tree that is not queued, which leaves the queued one
    // untouched. Without a tree it is 0.
    super.log('预估行为树时间', `${tree ? durationOf(this.buildTree(tree, piece.roundRes)) : 0}ms`);
    // Queued after the skill, so the units move back only when it has been played; the end node
    // comes after them all.
    for (const entity of this.entities) behaviorTree.add(new MoveBackNode(render, entity));
    behaviorTree.add(builder.buildEndParser(0));
  }

  private buildTree({ root }: SkillVo, results: readonly BattleResVo[]): BaseNode {
    // The list must not be empty. The first result supplies source and skill for the whole cast,
    // as the results of one play share them.
    const [{ sourceId, skillId }] = results;
    const cast = { blackboard: this.render, sourceId, skillId, results };
    return BehaviorTreeParserFactory.instance.createParser(root, cast);
  }

  private saveInputs(): void {
    // The rate comes from the slider, whose progress of 0 to 1 stands for 0 to 2, cut to tenths:
    // 0.5 is saved as 1 and 0.33 as 0.6.
    const cache = Object.assign(new BattleDebugCacheVo(), {
      player: this.playerCode.string,
      enemy: this.enemyNum.string,
      skillID: this.skillID.string,
      rate: Math.floor(20 * this.rateSlider.progress) / 10,
      replay: this.replace.isChecked,
    });
    UserCacheMgr.Ins.saveGlobalData(CACHE_KEY, cache);
  }

  private finish(): void {
    const { timing } = this;
    // Without a measured play, the label keeps the times of the last one.
    if (timing) {
      const { skillId, preparation, start } = timing;
      const words = '行为树${0},技能前摇${1}ms,总时间${2}ms';
      this.log_label_2.string = i18n(words, skillId, preparation, clock.now() - start);
    }
    // Removed before the reload, so that late hits change no times. The reload also leads to
    // `build`, which gives the units their starting life again.
    this.timing = undefined;
    this.onLoadDataFinish();
  }
}

/** Estimated duration of a tree in milliseconds. */
const durationOf = (node: BaseNode) => Math.floor(1000 * node.getCostTime());
