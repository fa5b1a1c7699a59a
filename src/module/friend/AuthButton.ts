import { PerformType } from '#core/constant/ClientEnum';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { CmdType } from '#core/sdk/SdkInterface';
import type { Node } from '#engine/scene/Node';
import { PlayerModule } from '#module/player/PlayerModule';

/**
 * On some hosts, a button of the host's own over part of the screen asks whether the game may use the player's
 * picture.
 */
export class AuthButton {
  private isShown = false;

  constructor(private readonly onTap: () => void) {}

  /** Shows the host's button over a node. */
  show(node: Node): void {
    if (this.isShown || !SDKMgr.Ins.getPerformConfig(PerformType.ForUseWxAvatar, 0)) return;
    this.isShown = true;
    const { width, height, anchorX, anchorY } = node;
    const pos = node.toWorld({ x: -width * anchorX, y: height * (1 - anchorY) });
    SDKMgr.Ins.sdk.cmd({ type: CmdType.AuthUserInfo, pos }, (answer) => {
      if (answer?.fromTap) this.onTap();
      PlayerModule.Ins.takeHostAvatar(answer?.avatarUrl);
    });
  }

  hide(): void {
    if (!this.isShown) return;
    this.isShown = false;
    SDKMgr.Ins.sdk.cmd({ type: CmdType.AuthUserInfo, close: true });
  }
}
