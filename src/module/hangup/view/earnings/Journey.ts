import { Node } from '#engine/scene/Node';
import type { TrackEntry } from '#engine/skeleton/TrackEntry';
import { GameSpine, MODEL_QUALITY } from '#extension/game/GameSpine';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { Timers } from '#runtime/Timers';
import { HangupPathUtils } from '../../HangupPathUtils';
import { MonsterRun } from './MonsterRun';

const HERO = ResPathUtils.getModelPath('ZHUJUE_01/ZHUJUE_01');
const HERO_BONE = 'zhujue';
const HERO_SCALE = 0.33;
const SHIELD = 'ui_lixianchuangguan_4';
/** Seconds from the hero's start to the first monster. */
const HEAD_START = 0.7;
/** Start and end, in seconds, of the part of the road's animation that is repeated while monsters come. */
const FIGHT_LOOP = [2.5, 3.8] as const;
/** Start and end, in seconds, of the part that is repeated after the last monster. */
const STROLL_LOOP = [3.914, 5.599] as const;

/** Events of the road's animation, by their texts. */
enum RoadEvent {
  Begin = '',
  Wait = 'daiji',
  Alarm = 'tanhao',
  Charge = 'paobu2',
}

/** A hero runs along a road and knocks monsters out of the way. Events of the road's animation control the hero. */
export class Journey {
  private readonly hero = makeSpine('hero', HERO_SCALE);
  private readonly shield = makeSpine('shield', 1);
  private readonly monsters: MonsterRun;
  /** Parent of hero and monsters, attached to a bone of the road. */
  private readonly travellers = new Node('travellers');
  private readonly timers = new Timers(this);
  private hasBegun = false;

  constructor(
    private readonly road: GameSpine,
    onHit: (index: number, monster: Node) => void,
  ) {
    const layer = new Node('monsters');
    this.monsters = new MonsterRun(layer, onHit, () => this.stroll());
    this.hero.qualityLevel = MODEL_QUALITY.LOW;
    this.shield.node.setPosition(50, 80);
    for (const node of [layer, this.hero.node, this.shield.node]) this.travellers.addChild(node);
  }

  start(): void {
    this.stop();
    this.hero.source = HERO;
    this.shield.source = HangupPathUtils.getSpinePath(SHIELD);
    this.shield.node.opacity = 0;
    this.road.setEventListener((_, { data, stringValue }) => {
      if (data.name === 'paobu') this.onRoadEvent(stringValue ?? '');
    });
    this.road.source = HangupPathUtils.getSpinePath('LXCG_01');
    this.road.play('daiji', false, true);
  }

  /** Called in each frame. */
  update(dt: number): void {
    this.monsters.update(dt);
  }

  stop(): void {
    this.timers.end();
    this.hasBegun = false;
    this.road.setEventListener(null);
    this.monsters.clear();
  }

  private onRoadEvent(event: string): void {
    const { monsters } = this;
    if (event === RoadEvent.Begin) this.begin();
    else if (event === RoadEvent.Wait) this.hero.play('daiji', true);
    else if (event === RoadEvent.Alarm) monsters.pace.timeScale = 0;
    else if (event === RoadEvent.Charge) {
      monsters.isOn = true;
      monsters.pace.timeScale = 1;
      this.hero.play('paobu', true);
      this.shield.node.opacity = 255;
      this.shield.play(SHIELD, true);
      this.road.setEventListener(null);
      this.repeat(FIGHT_LOOP);
    }
  }

  private begin(): void {
    if (this.hasBegun) return;
    this.hasBegun = true;
    const [bone] = this.road.attachUtil.generateAttachedNodes(HERO_BONE);
    const parent = bone ?? this.road.node;
    parent.zIndex = 100;
    parent.addChild(this.travellers);
    this.hero.play('paobu', true);
    this.timers.after(HEAD_START, () => {
      this.monsters.isOn = true;
    });
  }

  private stroll(): void {
    this.hero.play('paobu', true);
    this.shield.node.opacity = 0;
    this.repeat(STROLL_LOOP);
  }

  private repeat([start, end]: readonly [number, number]): void {
    const play: TrackEntry | null | undefined = this.road.getState().tracks[0];
    if (play) Object.assign(play, { animationStart: start, animationEnd: end, trackTime: 0, loop: true });
  }
}

function makeSpine(name: string, scale: number): GameSpine {
  const node = new Node(name);
  node.setScale(scale);
  return node.addComponent(GameSpine);
}
