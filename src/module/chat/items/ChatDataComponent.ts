import type { Node } from '#engine/scene/Node';
import { NodeEvent } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { RichText } from '#engine/text/RichText';
import { GameSprite } from '#extension/game/GameSprite';
import type { ItemBag } from '#framework/view/list/itemBag';
import { ListItemRenderComponent } from '#framework/view/list/ListItemRenderComponent';
import { PlayerModule } from '#module/player/PlayerModule';
import { ChatChannel } from '#proxy/proto/ChatProto';
import { shownName } from '#rules/player/roleNames';
import { i18n } from '#runtime/i18n';
import type { ChatEntry } from '../ChatEntry';
import { ChatItemType } from './ChatItemType';

/** How a channel's messages stand: where they wrap, how far others' stand to the right, and what names them. */
interface Manner {
  readonly wrap: number;
  /** Of others. Those of a list that is narrower than usual move with its width. */
  readonly aside?: number;
  readonly hasServer?: boolean;
  readonly nameX?: number;
}

const manners: Partial<Record<ChatChannel, Manner>> = {
  [ChatChannel.EChatChannelTypePrivate]: { wrap: 310, aside: 110, hasServer: true, nameX: 142 },
  [ChatChannel.EChatChannelTypeGuild]: { wrap: 400, hasServer: false, nameX: 205 },
  [ChatChannel.SameServer]: { wrap: 400, hasServer: false, nameX: 205 },
  [ChatChannel.EChatChannelTypeWorld]: { wrap: 400, hasServer: true, nameX: 142 },
  [ChatChannel.EChatChannelTypeSystem]: { wrap: 600 },
};

const tags: Partial<Record<ChatChannel, readonly [words: string, color: string]>> = {
  [ChatChannel.EChatChannelTypeWorld]: ['[世界]', '#34e652'],
  [ChatChannel.SameServer]: ['[同服]', '#34e652'],
  [ChatChannel.EChatChannelTypePrivate]: ['[私聊]', '#2bbafd'],
  [ChatChannel.EChatChannelTypeGuild]: ['[公会]', '#fd8e2b'],
  [ChatChannel.EChatChannelTypeSystem]: ['[系统]', '#ff0000'],
};

/** Above and below the system's words. */
const NEWS_EDGE = 7;
/** Room for the megaphone before the system's words. */
const INDENT = ' '.repeat(10);

/** A message in a list whose cells take the height of their words. Each part may be missing. */
export class ChatDataComponent extends ListItemRenderComponent<ChatEntry | undefined> {
  private readonly ui = this.optionalParts({
    img_server: GameSprite,
    lb_server: Label,
    rt_content: RichText,
    lb_name: Label,
    img_bg: GameSprite,
    news_bg: GameSprite,
  });
  isSelf = false;
  /** Where the words begin to wrap. */
  rt_maxWith = 400;
  /** By how much the list is narrower than usual. */
  deleteWidth = 0;

  override onEnable(): void {
    super.onEnable();
    const { rt_content } = this.ui;
    if (rt_content) this.hear(rt_content.node, NodeEvent.SizeChanged, this.onContentChanged);
    // Words that were set out of sight have no size yet.
    if (this.data) this.dataChanged();
  }

  override dataChanged(): void {
    if (!this.data) return;
    super.dataChanged();
    const { info, textFlow } = this.data;
    const { ui, node, deleteWidth } = this;
    const { fromPlayer } = info;
    this.isSelf = fromPlayer !== undefined && fromPlayer.playerId === PlayerModule.Ins.playerInfo?.playerId;
    const manner =
      manners[this.isNews ? ChatChannel.EChatChannelTypeSystem : (info.channelType as ChatChannel)];
    if (manner) {
      const { wrap, aside, hasServer, nameX } = manner;
      this.rt_maxWith = wrap - deleteWidth;
      const way = aside ?? deleteWidth / 2;
      node.x = aside === undefined ? (this.isSelf ? -way : way) : this.isSelf ? 0 : way;
      if (hasServer !== undefined) {
        for (const part of [ui.img_server, ui.lb_server]) if (part) part.node.active = hasServer;
      }
      if (nameX !== undefined && ui.lb_name) ui.lb_name.node.x = this.isSelf ? nameX : -nameX;
    }
    if (fromPlayer && ui.lb_name) ui.lb_name.string = shownName(fromPlayer.name);
    if (fromPlayer && ui.lb_server) ui.lb_server.string = `S${fromPlayer.serverId}`;
    if (!ui.rt_content) return;
    ui.rt_content.maxWidth = 0;
    ui.rt_content.string = this.isNews ? INDENT + textFlow : textFlow;
    ui.rt_content.refresh();
    this.onContentChanged();
  }

  /** Wraps long words, and fits the bubble and the cell around them. */
  onContentChanged(): void {
    const { img_bg, news_bg, rt_content } = this.ui;
    if (!rt_content?.enabledInHierarchy) return;
    const { width, height } = rt_content.node;
    const wrap = width >= this.rt_maxWith ? this.rt_maxWith : 0;
    if (rt_content.maxWidth !== wrap) {
      rt_content.maxWidth = wrap;
      rt_content.refresh();
      return;
    }
    img_bg?.node.setSize(width + 30, height + 15);
    if (news_bg) news_bg.node.width = this.rt_maxWith + 40;
    this.node.height = this.isNews ? height + 2 * NEWS_EDGE : height + 42;
    this.caculatePos();
  }

  /** Hangs the parts from the cell's upper edge, each by its middle or by its own upper edge. */
  caculatePos(): void {
    const { img_server, lb_server, lb_name, img_bg, rt_content } = this.ui;
    const top = this.node.height / 2;
    const hang = (part: { node: Node } | undefined, gap: number, anchor = 0.5) => {
      if (part) part.node.y = top - gap - (1 - anchor) * part.node.height;
    };
    hang(img_server, 2.5);
    hang(lb_server, 0);
    hang(lb_name, 0);
    hang(img_bg, 30, 1);
    hang(rt_content, this.isNews ? NEWS_EDGE : 35, 1);
  }

  // --- what a prefab can bind ---

  playerHeadData(): ItemBag {
    return { data: { baseInfo: this.data?.info.fromPlayer } };
  }

  /** The words in white, but for what has a colour of its own. */
  contentTextFlowStyle2(): ItemBag {
    return { string: (this.data?.textFlow ?? '').replace(/<color=[^>]{6}>/, '<color=ffffff>') };
  }

  nameTextFlowStyle2(): ItemBag {
    const { fromPlayer, channelType } = this.data?.info ?? {};
    const isFar =
      channelType === ChatChannel.EChatChannelNewZone || channelType === ChatChannel.EChatChannelTypePrivate;
    const server = fromPlayer && isFar ? `S${fromPlayer.serverId}  ` : '';
    return { string: server + shownName(fromPlayer?.name) };
  }

  channelTextFlow(): ItemBag | undefined {
    const [words, color] = tags[this.data?.info.channelType as ChatChannel] ?? [];
    return words ? { string: i18n(words), color } : undefined;
  }

  private get isNews(): boolean {
    const { info, type } = this.data ?? {};
    return type === ChatItemType.System || info?.channelType === ChatChannel.EChatChannelTypeSystem;
  }
}
