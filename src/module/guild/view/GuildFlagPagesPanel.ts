import type { Flag } from '#component/guild/flagPictures';
import { GuildFlag } from '#component/guild/GuildFlag';
import { nameOf } from '#engine/assets/paths';
import { PageEvent, PageView } from '#engine/ui/PageView';
import { BtnEventType, GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { GuildBasePanel } from './GuildBasePanel';

const pictures = ({ pages }: PageView): string[] =>
  pages.map((page) => nameOf(page.getComponent(GameSprite)?.source ?? ''));

/** A form beside which a guild's flag is put together by leafing through pictures. */
export abstract class GuildFlagPagesPanel extends GuildBasePanel {
  private readonly leaves = this.parts({
    flag: GuildFlag,
    bgPageView: PageView,
    bgLeftbtn: GameButton,
    bgRightbtn: GameButton,
    avatarPageView: PageView,
    avatarLeftbtn: GameButton,
    avatarRightbtn: GameButton,
  });

  override addEvents(): void {
    const { leaves } = this;
    const books = [
      [leaves.bgPageView, leaves.bgLeftbtn, leaves.bgRightbtn],
      [leaves.avatarPageView, leaves.avatarLeftbtn, leaves.avatarRightbtn],
    ] as const;
    for (const [pages, back, on] of books) {
      this.hear(back, BtnEventType.OnTouchTap, () => pages.turnTo(pages.currentPage - 1));
      this.hear(on, BtnEventType.OnTouchTap, () => pages.turnTo(pages.currentPage + 1));
      this.hear(pages.node, PageEvent.Turned, this.drawFlag);
    }
  }

  /** What the pages show. */
  protected get flag(): Required<Flag> {
    const { bgPageView, avatarPageView } = this.leaves;
    const open = (pages: PageView) => pictures(pages)[pages.currentPage] ?? '';
    return { icon: open(bgPageView), avatar: open(avatarPageView) };
  }

  /** Opens the pages of a flag, the first ones for what isn't there. */
  protected showFlag({ icon, avatar }: Flag = {}): void {
    const { bgPageView, avatarPageView } = this.leaves;
    const open = (pages: PageView, name: string | undefined) =>
      pages.turnTo(name ? Math.max(0, pictures(pages).indexOf(name)) : 0, 0);
    open(bgPageView, icon);
    open(avatarPageView, avatar);
    this.drawFlag();
  }

  private drawFlag(): void {
    this.leaves.flag.data = this.flag;
  }
}
