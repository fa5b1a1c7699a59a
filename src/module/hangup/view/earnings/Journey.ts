import { Node } from '#engine/scene/Node';
import type { TrackEntry } from '#engine/skeleton/TrackEntry';
import { GameSpine, MODEL_QUALITY } from '#extension/game/GameSpine';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { clock } from '#runtime/Clock';
import { HangupPathUtils } from '../../HangupPathUtils';
import { MonsterRun } from './MonsterRun';

const HERO = ResPathUtils.getModelPath('ZHUJUE_01/ZHUJUE_01');
const HERO_BONE = 'zhujue';
const HERO_SCALE = 0.33;
const SHIELD = 'ui_lixianchuangguan_4';
/** Milliseconds from the hero's start to the first monster. */
const HEAD_START = 700;
/** Stretches of the road's animation that are repeated, in seconds: while monsters come, and afterwards. */
const FIGHT = [2.5, 3.8] as const;
const STROLL = [3.914, 5.599] as const;

/** What the road's animation tells, by the text of its event. */
enum Sign {
  Begin = '',
  Wait = 'daiji',
  Alarm = 'tanhao',
  Charge = 'paobu2',
}

/** The hero runs along a road and bumps whoever comes out of his way. The road's animation leads him. */
export class Journey {
  private readonly hero = makeSpine('hero', HERO_SCALE);
  private readonly shield = makeSpine('shield', 1);
  private readonly monsters: MonsterRun;
  /** Follows the bone on which the hero runs. */
  private readonly place = new Node('travellers');
  private headStart = 0;
  private hasBegun = false;

  constructor(
    private readonly road: GameSpine,
    onHit: (index: number, monster: Node) => void,
  ) {
    const layer = new Node('monsters');
    this.monsters = new MonsterRun(layer, onHit, () => this.stroll());
    this.hero.qualityLevel = MODEL_QUALITY.LOW;
    this.shield.node.setPosition(50, 80);
    for (const node of [layer, this.hero.node, this.shield.node]) this.place.addChild(node);
  }

  start(): void {
    this.stop();
    this.hero.source = HERO;
    this.shield.source = HangupPathUtils.getSpinePath(SHIELD);
    this.shield.node.opacity = 0;
    this.road.setEventListener((_, { data, stringValue }) => {
      if (data.name === 'paobu') this.onSign(stringValue ?? '');
    });
    this.road.source = HangupPathUtils.getSpinePath('LXCG_01');
    this.road.play('daiji', false, true);
  }

  /** To be called in each frame. */
  update(dt: number): void {
    this.monsters.update(dt);
  }

  stop(): void {
    clock.cancel(this.headStart);
    this.hasBegun = false;
    this.road.setEventListener(null);
    this.monsters.clear();
  }

  private onSign(sign: string): void {
    const { monsters } = this;
    if (sign === Sign.Begin) this.begin();
    else if (sign === Sign.Wait) this.hero.play('daiji', true);
    else if (sign === Sign.Alarm) monsters.pace.timeScale = 0;
    else if (sign === Sign.Charge) {
      monsters.isOn = true;
      monsters.pace.timeScale = 1;
      this.hero.play('paobu', true);
      this.shield.node.opacity = 255;
      this.shield.play(SHIELD, true);
      this.road.setEventListener(null);
      this.repeat(FIGHT);
    }
  }

  private begin(): void {
    if (this.hasBegun) return;
    this.hasBegun = true;
    const [bone] = this.road.attachUtil.generateAttachedNodes(HERO_BONE);
    const home = bone ?? this.road.node;
    home.zIndex = 100;
    home.addChild(this.place);
    this.hero.play('paobu', true);
    this.headStart = clock.after(HEAD_START, () => {
      this.monsters.isOn = true;
    });
  }

  private stroll(): void {
    this.hero.play('paobu', true);
    this.shield.node.opacity = 0;
    this.repeat(STROLL);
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
