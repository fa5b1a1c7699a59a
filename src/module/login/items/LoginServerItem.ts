import { avatarPicture } from '#component/player/avatarPicture';
import { ServerHealth, type ServerRecord } from '#core/agent/servers';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { TouchType } from '#engine/input/EventTouch';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { i18n } from '#runtime/i18n';
import { chooseServer, hasRole } from '../chooseServer';

export interface ServerRow {
  info: ServerRecord;
  /** Whether the name includes the server's group; only in the list of the player's own servers. */
  showServer: boolean;
}

const FULL_ICON = 'player/ui/xf_icon_baoman';
const SMOOTH_ICON = 'player/ui/xf_icon_liuchang';

/** A server, with the player's role there. */
export class LoginServerItem extends BaseItemRender<ServerRow> {
  static readonly SERVER_FLAG: Readonly<Partial<Record<number, string>>> = {
    [ServerHealth.Full]: FULL_ICON,
    [ServerHealth.Smooth]: SMOOTH_ICON,
    [ServerHealth.New]: SMOOTH_ICON,
    [ServerHealth.Maintained]: 'player/ui/xf_icon_weihu',
    [ServerHealth.Crowded]: FULL_ICON,
  };
  static readonly SERVER_FLAG_NAME: Readonly<Partial<Record<number, string>>> = {
    [ServerHealth.Full]: '爆满',
    [ServerHealth.Smooth]: '流畅',
    [ServerHealth.New]: '新服',
    [ServerHealth.Maintained]: '维护',
    [ServerHealth.Crowded]: '爆满',
  };
  static readonly SERVER_FLAG_COLOR: Readonly<Partial<Record<number, string>>> = {
    [ServerHealth.Full]: '#ec7251',
    [ServerHealth.Smooth]: '#44ec71',
    [ServerHealth.New]: '#44ec71',
    [ServerHealth.Maintained]: '#7f7f7f',
    [ServerHealth.Crowded]: '#ec7251',
  };

  private readonly ui = this.parts({
    img_bg: GameSprite,
    img_status: GameSprite,
    /** Marks a new server. */
    img_flag: Node,
    lb_serverName: Label,
    lb_roleName: Label,
    lb_status: Label,
    playerHeadNode: Node,
    playerFightCap: Label,
    playerAvatar: GameSprite,
  });

  override onEnable(): void {
    super.onEnable();
    this.hear(this.node, TouchType.TOUCH_END, this.onChosen);
  }

  override dataChanged(): void {
    const { info, showServer } = this.data;
    const health = Number(info.s_healthStatus);
    const list = showServer ? info.list_name : '';
    this.ui.lb_serverName.string = i18n('${0}${1}服', list, Number(info.area));
    this.ui.img_bg.source = this.isSelect ? 'player/ui/xf_img_xfk1' : 'player/ui/xf_img_xfk2';
    this.ui.img_status.source = LoginServerItem.SERVER_FLAG[health] ?? '';
    this.ui.lb_status.string = i18n(LoginServerItem.SERVER_FLAG_NAME[health] ?? '');
    this.ui.lb_status.node.color = LoginServerItem.SERVER_FLAG_COLOR[health] ?? '#ffffff';
    this.ui.img_flag.active = health === ServerHealth.New;
    this.ui.playerHeadNode.active = hasRole(info);
    if (this.ui.playerHeadNode.active) this.showRole(info.playerList);
  }

  private showRole(role: ServerRecord['playerList']): void {
    this.ui.playerFightCap.string = i18n('战力:${0}', NumberFormatUtils.formatNumStyle1(role?.power ?? 0));
    this.ui.lb_roleName.string = role?.name ?? '';
    this.ui.playerAvatar.source = avatarPicture(role?.head);
  }

  private onChosen(): void {
    chooseServer(this.data.info);
  }
}
