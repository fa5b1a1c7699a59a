import { SkillBaseLO } from '#config/table/skills';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { type EditBox, EditBoxEvent } from '#engine/text/edit/EditBox';
import type { Label } from '#engine/text/Label';
import type { Slider } from '#engine/ui/Slider';
import type { Toggle } from '#engine/ui/Toggle';
import { BaseComponent } from '#extension/components/BaseComponent';
import { BtnEventType, type GameButton } from '#extension/game/GameButton';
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
import { SettingModule } from '#module/setting/SettingModule';
import { SBattleRes_BattleDef_S2C, SBattleRound_BattleDef_S2C } from '#proxy/proto/BattleDefProto';
import { BattleType } from '#proxy/proto/BattleProto';
import { clock } from '#runtime/Clock';
import { i18n } from '#runtime/i18n';
import { loadSkillsAnew } from '../scene/loadSkillsAnew';
import { SpeedControl } from '../scene/SpeedControl';
import { unitOf } from '../scene/unitOf';
import { BattleDebugCacheVo } from './BattleDebugCacheVo';
import { MoveBackNode } from './MoveBackNode';

const CACHE = 'BattleDebugCacheVo';
const BATTLE = 'debug';
const PLAYER = 1105;
const ENEMIES = [2101, 2102, 2103, 2104, 2105];
const ENEMY_CODE = 41000109;
const LIFE = 100;
const ANGER = 10;
/** Against a strong kind of hero. */
const STATUS = 8;
const [MOST_ON_ENEMIES, MOST_ON_PLAYER] = [1_000_000, 100];

/** What is known of the play that runs, in milliseconds. */
interface Timing {
  readonly skillId: number;
  readonly start: number;
  /** Until the skill's first hit. */
  preparation: number;
}

interface Line {
  readonly player: BattleEntityData;
  readonly enemies: readonly BattleEntityData[];
}

interface Skill {
  readonly skillId: number;
  readonly effectId: number;
}

/** A scene of its own, in which developers play one skill's tree and measure it. Each play takes the trees as they are now. */
export class BattleDebug extends BaseComponent {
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
  private isPlaying = false;
  private timing: Timing | undefined;
  private readonly battle = new BattleData();
  private entities: BattleEntityData[] = [];
  private readonly context = new BattleBuilderContext();
  private speed!: SpeedControl;
  /** Numbers the results: what is higher is newer. */
  private results = 0;

  override onLoad(): void {
    extAssetMgr.init();
    BehaviorTree.TEST_MODEL = true;
    SettingModule.Ins.loadCacheData();
    openAudio();
    this.battle.uuid = BATTLE;
    this.battle.battleType = BattleType.EBattleTypeTest;
    this.speed = new SpeedControl(this.rateText, this.rateSlider, (rate) => this.updateRate(rate));
    const cache = UserCacheMgr.Ins.getGlobalData(CACHE, BattleDebugCacheVo);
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
    this.hear(btn_play, BtnEventType.OnTouchTap, () => this.onPlay());
    this.hear(btn_playEntity, BtnEventType.OnTouchTap, () => this.onPlayEmtity());
    this.hear(btn_time, BtnEventType.OnTouchTap, () => this.printTime());
    this.hear(btn_reload, BtnEventType.OnTouchTap, () => this.reloadRes());
  }

  override update(): void {
    this.speed.update();
    if (this.isPlaying && this.replace.isChecked && this.behaviorTree.isDone) this.onPlay();
  }

  onLoadDataFinish(): void {
    this.isReady = false;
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

  override log(text: string): void {
    this.log_label.string = text;
  }

  // --- plays ---

  /** The chosen skill, from the player's unit on every enemy. */
  onPlay(): void {
    this.context.reset();
    this.strike(({ player, enemies }, skill) =>
      enemies.map((enemy) => {
        const value = -Math.floor(MOST_ON_ENEMIES * Math.random());
        return Object.assign(this.hit(player, enemy, value, skill), { status: STATUS });
      }),
    );
  }

  /** The same skill, from the first enemy on the player's unit. */
  onPlayEmtity(): void {
    this.strike(({ player, enemies: [enemy] }, skill) => [
      this.hit(enemy, player, -Math.floor(MOST_ON_PLAYER * Math.random()), skill),
    ]);
  }

  /** How long each skill's tree thinks that it takes. */
  printTime(): void {
    const times: Record<number, number> = {};
    const conducts: Record<number, number> = {};
    const [entityId, sourceId] = [ENEMIES[0], 1101];
    for (const { id, conduct } of SkillBaseLO.store.getValues()) {
      const tree = conduct > 0 ? SkillBTDataLoader.Ins.getSkillVo(conduct) : undefined;
      if (!tree) continue;
      const told = { entityId, sourceId, skillId: id, effectId: id };
      const result = new BattleResVo(Object.assign(new SBattleRes_BattleDef_S2C(), told), BATTLE);
      times[id] = costOf(this.courseOf(tree, [result]));
      conducts[id] = conduct;
    }
    super.log('数据', JSON.stringify(times));
    super.log('数据2', JSON.stringify(conducts));
  }

  reloadRes(): void {
    super.log('重新加载行为树');
    this.onLoadDataFinish();
  }

  /** Hears of each hit. */
  _onExeLinster({ skillId }: { readonly skillId: number }): void {
    const { timing } = this;
    if (timing && timing.skillId === skillId) timing.preparation ||= clock.now() - timing.start;
  }

  // --- the line-up ---

  private onSkillsLoaded(error: unknown): void {
    if (error) {
      this.log(i18n('技能数据加载失败'));
      return;
    }
    this.isReady = true;
    this.build();
  }

  /** From what the boxes say now. */
  private build(): void {
    const { playerCode, enemyNum, behaviorTree, render } = this;
    this.log('');
    const entities: BattleEntityData[] = [];
    const code = Number(playerCode.string);
    const player = unitOf(PLAYER, code || 0, 100, LIFE);
    if (player) entities.push(player);
    else if (code) this.log(i18n('单位id有误:${0},请检查配置', playerCode.string));
    else this.log(i18n('单位id有误:${0},请写入数字', playerCode.string));
    const num = Number(enemyNum.string);
    if (num) {
      for (const id of ENEMIES.slice(0, Math.max(0, Math.ceil(num)))) {
        const enemy = unitOf(id, ENEMY_CODE, 101, LIFE);
        if (enemy) entities.push(enemy);
      }
    } else this.log(i18n('敌方数量输入有误:${0},请写入数字', enemyNum.string));
    behaviorTree.reset();
    render.reset();
    this.entities = entities;
    render.setData(this.battle, [], entities);
    render.aiListener = {
      onExecuteResFor2: (result) => this._onExeLinster(result),
      onExecuteRes() {},
      onSkillPlayDone() {},
      onSetMulDamageInfo() {},
    };
  }

  // --- one play ---

  /** Without somebody on each side nothing is played, nor played again. */
  private strike(resultsOf: (line: Line, skill: Skill) => readonly SBattleRes_BattleDef_S2C[]): void {
    if (!this.isReady) return;
    const player = this.entities.find(({ entityId }) => entityId === PLAYER);
    const enemies = this.entities.filter((entity) => entity !== player);
    this.isPlaying = player !== undefined && enemies.length > 0;
    const skill = this.isPlaying ? this.readSkill() : undefined;
    if (!player || !skill) return;
    this.log('');
    this.timing = { skillId: skill.skillId, start: clock.now(), preparation: 0 };
    this.play(skill, resultsOf({ player, enemies }, skill));
    this.keepInputs();
  }

  private readSkill(): Skill | undefined {
    const [skill, effect] = [this.skillID.string, this.effectID.string];
    const [skillId, effectId] = [Number(skill), Number(effect)];
    if (!skillId) this.log(i18n('技能id输入有误:${0},请写入数字', skill));
    else if (!SkillBTDataLoader.Ins.getSkillVo(skill) && !SkillBaseLO.get(skillId)) {
      this.log(i18n('技能请检查配置不存在:${0}', skill));
    } else if (!effectId) this.log(i18n('效果id输入有误:${0},请写入数字', effect));
    else return { skillId, effectId };
    return undefined;
  }

  /** Nobody ever falls: what a hit takes is added to his life. */
  private hit(source: BattleEntityData, target: BattleEntityData, value: number, skill: Skill) {
    target.life -= value;
    target.anger += ANGER;
    const { entityId, life, anger } = target;
    const told = { entityId, sourceId: source.entityId, value, life, anger, idxID: ++this.results, ...skill };
    return Object.assign(new SBattleRes_BattleDef_S2C(), told);
  }

  private play({ skillId }: Skill, results: readonly SBattleRes_BattleDef_S2C[]): void {
    const { behaviorTree, render } = this;
    const round = Object.assign(new SBattleRound_BattleDef_S2C(), {
      roundNum: 1,
      index: 1,
      resNum: results.length,
    });
    round.roundRes.addAll(results);
    const piece = new BattleRoundVo(round, BATTLE);
    const row = SkillBaseLO.get(skillId);
    const tree = SkillBTDataLoader.Ins.getSkillVo(row?.conduct ?? skillId);
    const builder = BattleBuilderMgr.getInstance();
    // A tree can be tried before any skill has it.
    const course = !row && tree ? this.courseOf(tree, piece.roundRes) : undefined;
    behaviorTree.add(course ?? builder.buildWithCommand(piece, this.context));
    super.log('预估行为树时间', `${tree ? costOf(this.courseOf(tree, piece.roundRes)) : 0}ms`);
    for (const entity of this.entities) behaviorTree.add(new MoveBackNode(render, entity));
    behaviorTree.add(builder.buildEndParser(0));
  }

  private courseOf({ root }: SkillVo, results: readonly BattleResVo[]): BaseNode {
    const [{ sourceId, skillId }] = results;
    const cast = { blackboard: this.render, sourceId, skillId, results };
    return BehaviorTreeParserFactory.instance.createParser(root, cast);
  }

  private keepInputs(): void {
    const cache = Object.assign(new BattleDebugCacheVo(), {
      player: this.playerCode.string,
      enemy: this.enemyNum.string,
      skillID: this.skillID.string,
      rate: Math.floor(20 * this.rateSlider.progress) / 10,
      replay: this.replace.isChecked,
    });
    UserCacheMgr.Ins.saveGlobalData(CACHE, cache);
  }

  private finish(): void {
    const { timing } = this;
    if (timing) {
      const { skillId, preparation, start } = timing;
      const words = '行为树${0},技能前摇${1}ms,总时间${2}ms';
      this.log_label_2.string = i18n(words, skillId, preparation, clock.now() - start);
    }
    this.timing = undefined;
    this.onLoadDataFinish();
  }
}

/** In milliseconds. */
const costOf = (node: BaseNode) => Math.floor(1000 * node.getCostTime());
