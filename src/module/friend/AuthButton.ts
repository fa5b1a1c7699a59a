import { PerformType } from '#core/constant/ClientEnum';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { CmdType } from '#core/sdk/SdkInterface';
import type { Node } from '#engine/scene/Node';
import { PlayerModule } from '#module/player/PlayerModule';

/**
 * Some hosts lay a button of their own over a part of the screen, which asks the player whether the game may use his
 * picture there.
 */
export class AuthButton {
  private isShown = false;

  constructor(private readonly onTap: () => void) {}

  /** Over a node, whose upper left corner the host is told. */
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
