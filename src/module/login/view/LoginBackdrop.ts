import { PerformType } from '#core/constant/ClientEnum';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { type Tween, tween } from '#engine/motion/Tween';
import { Graphics } from '#engine/render/Graphics';
import { Node, NodeEvent } from '#engine/scene/Node';
import { FrameSequence } from '#extension/game/FrameSequence';
import { GameSprite } from '#extension/game/GameSprite';
import { DeviceUtils } from '#extension/utils/DeviceUtils';
import { SubView } from '#framework/view/base/SubView';
import { UIUtils } from '#framework/view/UIUtils';

/** Width after which the landscape repeats. */
const LAND_WIDTH = 2000;
const LAND_START_X = 630;
/** Seconds in which the landscape moves by its width. */
const SCROLL_TIME = 3;
/** Height of a channel's still picture above the centre. */
const PICTURE_Y = 340;

/** Background of the login: a runner in a moving landscape, or the channel's own picture or animation. */
export class LoginBackdrop extends SubView {
  private readonly ui = this.parts({
    lay: Graphics,
    gp_bg: Node,
    bg_use: GameSprite,
    move: Node,
    moveBack: GameSprite,
    move2: FrameSequence,
  });
  private scroll: Tween<Node> | undefined;

  override init(node: Node): void {
    super.init(node);
    this.ui.lay.node.on(NodeEvent.SizeChanged, this.fillSky, this);
    this.fillSky();
  }

  override initRunData(): void {
    const { bg_use, gp_bg, move, moveBack, move2 } = this.ui;
    const background = SDKMgr.Ins.getPerformConfig<string | undefined>(PerformType.LoginBg, undefined);
    const sequence = SDKMgr.Ins.getPerformConfig(PerformType.CustomLoginSequence, '');
    move.active = !sequence;
    moveBack.node.active = Boolean(sequence);
    if (sequence) {
      const [prefix, count, frameTime] = sequence.split('|');
      move2.frameTime = Number(frameTime) || 1;
      move2.frames = Array.from({ length: Number(count) || 0 }, (_, i) => `${prefix}${i + 1}`);
      move2.play();
      moveBack.source = background ?? '';
      return;
    }
    UIUtils.setNodeRenderAble(bg_use.node, Boolean(background));
    UIUtils.setNodeRenderAble(gp_bg, !background);
    UIUtils.setNodeRenderAble(move, !background);
    if (!background) return;
    bg_use.source = background;
    bg_use.node.y = PICTURE_Y + DeviceUtils.Ins.statusBarHeight / 2;
  }

  run(): void {
    this.stop();
    const { gp_bg } = this.ui;
    gp_bg.x = LAND_START_X;
    this.scroll = tween(gp_bg)
      .by(SCROLL_TIME, { x: -LAND_WIDTH })
      .set({ x: LAND_START_X })
      .repeatForever()
      .start();
  }

  stop(): void {
    this.scroll?.stop();
    this.scroll = undefined;
  }

  private fillSky(): void {
    const { lay } = this.ui;
    const { width, height } = lay.node;
    lay.clear();
    lay.rect(-width / 2, -height / 2, width, height);
    lay.fill();
  }
}
