import type { Node } from '#engine/scene/Node';
import { NodeEvent } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { RichText } from '#engine/text/RichText';
import { GameSprite } from '#extension/game/GameSprite';
import type { ItemBag } from '#framework/view/list/itemBag';
import { ListItemRenderComponent } from '#framework/view/list/ListItemRenderComponent';
import { isMe } from '#module/player/isMe';
import { ChatChannel } from '#proxy/proto/ChatProto';
import { shownName } from '#rules/player/roleNames';
import { i18n } from '#runtime/i18n';
import type { ChatEntry } from '../ChatEntry';
import { ChatItemType } from './ChatItemType';

/** Layout of a channel's messages. */
interface MessageLayout {
  /** Maximum width of the text. */
  readonly wrap: number;
  /** Horizontal offset of other players' messages. Without it, both sides move inwards in a narrow list. */
  readonly othersX?: number;
  /** Whether the sender's server is shown. */
  readonly hasServer?: boolean;
  /** Distance from the cell's centre to the name. */
  readonly nameX?: number;
}

const layouts: Partial<Record<ChatChannel, MessageLayout>> = {
  [ChatChannel.EChatChannelTypePrivate]: { wrap: 310, othersX: 110, hasServer: true, nameX: 142 },
  [ChatChannel.EChatChannelTypeGuild]: { wrap: 400, hasServer: false, nameX: 205 },
  [ChatChannel.SameServer]: { wrap: 400, hasServer: false, nameX: 205 },
  [ChatChannel.EChatChannelTypeWorld]: { wrap: 400, hasServer: true, nameX: 142 },
  [ChatChannel.EChatChannelTypeSystem]: { wrap: 600 },
};

const channelTags: Partial<Record<ChatChannel, readonly [words: string, color: string]>> = {
  [ChatChannel.EChatChannelTypeWorld]: ['[世界]', '#34e652'],
  [ChatChannel.SameServer]: ['[同服]', '#34e652'],
  [ChatChannel.EChatChannelTypePrivate]: ['[私聊]', '#2bbafd'],
  [ChatChannel.EChatChannelTypeGuild]: ['[公会]', '#fd8e2b'],
  [ChatChannel.EChatChannelTypeSystem]: ['[系统]', '#ff0000'],
};

/** Padding above and below system messages. */
const NEWS_PADDING = 7;
/** Space for the megaphone before system messages. */
const INDENT = ' '.repeat(10);

/** Cell with a message, as high as its text. Prefabs may leave out any part. */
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
  /** Maximum width of the text. */
  rt_maxWith = 400;
  /** Difference between the usual width of a list and this one's. */
  deleteWidth = 0;

  override onEnable(): void {
    super.onEnable();
    const { rt_content } = this.ui;
    if (rt_content) this.hear(rt_content.node, NodeEvent.SizeChanged, this.onContentChanged);
    // Text that was set while the cell was inactive has no size yet.
    if (this.data) this.dataChanged();
  }

  override dataChanged(): void {
    if (!this.data) return;
    super.dataChanged();
    const { info, textFlow } = this.data;
    const { ui, node, deleteWidth } = this;
    const { fromPlayer } = info;
    this.isSelf = isMe(fromPlayer?.playerId);
    const layout =
      layouts[this.isNews ? ChatChannel.EChatChannelTypeSystem : (info.channelType as ChatChannel)];
    if (layout) {
      const { wrap, othersX, hasServer, nameX } = layout;
      this.rt_maxWith = wrap - deleteWidth;
      const offset = othersX ?? deleteWidth / 2;
      node.x = othersX === undefined ? (this.isSelf ? -offset : offset) : this.isSelf ? 0 : offset;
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

  /** Wraps long texts, and fits the bubble and the cell around them. */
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
    this.node.height = this.isNews ? height + 2 * NEWS_PADDING : height + 42;
    this.caculatePos();
  }

  /** Places the parts below the cell's upper edge, each at its `gap` from there. */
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
    hang(rt_content, this.isNews ? NEWS_PADDING : 35, 1);
  }

  // --- values that prefabs bind ---

  playerHeadData(): ItemBag {
    return { data: { baseInfo: this.data?.info.fromPlayer } };
  }

  /** The text with its first colour replaced by white. */
  contentTextFlowStyle2(): ItemBag {
    return { string: (this.data?.textFlow ?? '').replace(/<color=[^>]{6}>/, '<color=ffffff>') };
  }

  nameTextFlowStyle2(): ItemBag {
    const { fromPlayer, channelType } = this.data?.info ?? {};
    const showsServer =
      channelType === ChatChannel.EChatChannelNewZone || channelType === ChatChannel.EChatChannelTypePrivate;
    const server = fromPlayer && showsServer ? `S${fromPlayer.serverId}  ` : '';
    return { string: server + shownName(fromPlayer?.name) };
  }

  channelTextFlow(): ItemBag | undefined {
    const [words, color] = channelTags[this.data?.info.channelType as ChatChannel] ?? [];
    return words ? { string: i18n(words), color } : undefined;
  }

  private get isNews(): boolean {
    const { info, type } = this.data ?? {};
    return type === ChatItemType.System || info?.channelType === ChatChannel.EChatChannelTypeSystem;
  }
}
