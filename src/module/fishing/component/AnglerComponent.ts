import { type Tween, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import type { TrackEntry } from '#engine/skeleton/TrackEntry';
import { PondSound } from '#extension/audio/AudioConfig';
import { AudioMgr } from '#extension/audio/AudioMgr';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameSpine, SPINE_LOAD_COMPLETE } from '#extension/game/GameSpine';
import { FishModelComponent } from './FishModelComponent';

/** States of the rod, each with an animation. */
export enum RodState {
  Idle = 0,
  /** The cast. */
  Attack = 1,
  Wait = 2,
  BreakLine = 3,
  RunAway = 4,
  /** The bite. */
  Hit = 5,
  Pull = 6,
  Success = 7,
  /** The catch hangs on the hook. */
  SuccessIdel = 8,
}

interface Play {
  readonly animation: string;
  readonly loop?: boolean;
  /** State that follows when the animation has ended. Without one, its last frame stays. */
  readonly next?: RodState;
  readonly sound?: string;
}

const plays: Readonly<Record<RodState, Play>> = {
  [RodState.Idle]: { animation: 'daiji', loop: true },
  [RodState.Attack]: { animation: 'paogan', next: RodState.Wait, sound: PondSound.Cast },
  [RodState.Wait]: { animation: 'dengdai', loop: true },
  [RodState.BreakLine]: { animation: 'duanxian', sound: PondSound.Lost },
  [RodState.RunAway]: { animation: 'taotuo', sound: PondSound.Lost },
  [RodState.Hit]: { animation: 'zhongyu1', next: RodState.Pull, sound: PondSound.Bite },
  [RodState.Pull]: { animation: 'zhongyu2', loop: true },
  [RodState.Success]: { animation: 'shanggou1', next: RodState.SuccessIdel, sound: PondSound.Catch },
  [RodState.SuccessIdel]: { animation: 'shanggou2', loop: true },
};

/** Seconds of the blend between two animations, so that the float doesn't jump. */
const BLEND_TIME = 0.1;
/** Height by which the raft rises and sinks, and seconds of one such wave. */
const [SWELL_HEIGHT, SWELL_PERIOD] = [3, 4.8];

/** The otter on its raft, with rod, float and hooked catch, and the hint that tells how to cast. */
export class AnglerComponent extends BaseComponent {
  private readonly ui = this.parts({
    rodSpine: GameSpine,
    attached_fish: FishModelComponent,
    lbl_toast: Node,
  });
  private current = RodState.Idle;
  private swell: Tween<Node> | undefined;
  private blinking: Tween<Node> | undefined;

  get state(): RodState {
    return this.current;
  }
  set state(value: RodState) {
    const { animation, loop = false, sound } = plays[value];
    const isNew = value !== this.current;
    this.current = value;
    this.ui.rodSpine.play(animation, loop, false, BLEND_TIME);
    if (sound && isNew) AudioMgr.Ins.playSound(sound);
    this.showHint(value === RodState.Idle);
  }

  /** Code of the fish that hangs on the hook; 0 for none. */
  set catch(fishCode: number) {
    const { attached_fish } = this.ui;
    attached_fish.node.opacity = 255;
    if (!fishCode) attached_fish.reset();
    else {
      attached_fish.data = fishCode;
      attached_fish.struggle();
    }
  }

  /** Loads the model of the coming catch, and keeps it invisible. */
  preloadCatch(fishCode: number): void {
    const { attached_fish } = this.ui;
    attached_fish.node.opacity = 0;
    attached_fish.data = fishCode;
  }

  override onLoad(): void {
    super.onLoad();
    const { rodSpine } = this.ui;
    rodSpine.node.on(SPINE_LOAD_COMPLETE, this.hangCatch, this);
    if (rodSpine.isLoaded) this.hangCatch();
  }

  override onEnable(): void {
    super.onEnable();
    const { rodSpine } = this.ui;
    rodSpine.setCompleteListener((entry) => this.onEnd(entry));
    const { node } = rodSpine;
    node.y = 0;
    const half = { easing: 'InOutSine' } as const;
    this.swell = tween(node)
      .to(SWELL_PERIOD / 2, { y: SWELL_HEIGHT }, half)
      .to(SWELL_PERIOD / 2, { y: -SWELL_HEIGHT }, half)
      .repeatForever()
      .start();
  }

  override onDisable(): void {
    super.onDisable();
    this.ui.rodSpine.setCompleteListener(null);
    this.swell?.stop();
    this.blinking?.stop();
  }

  private onEnd({ animation }: TrackEntry): void {
    const { next, animation: name } = plays[this.current];
    if (next !== undefined && animation?.name === name) this.state = next;
  }

  /** Attaches the catch to the skeleton's hook. Without one, it stays where the prefab has placed it. */
  private hangCatch(): void {
    const [hook] = this.ui.rodSpine.attachUtil.generateAttachedNodes('hook');
    hook?.addChild(this.ui.attached_fish.node);
  }

  private showHint(isOn: boolean): void {
    const { lbl_toast } = this.ui;
    if (isOn === lbl_toast.active && (!isOn || this.blinking?.isRunning)) return;
    this.blinking?.stop();
    lbl_toast.active = isOn;
    lbl_toast.opacity = 255;
    if (!isOn) return;
    this.blinking = tween(lbl_toast).to(1, { opacity: 0 }).to(1, { opacity: 255 }).repeatForever().start();
  }
}
