import type { Flag } from '#component/guild/flagPictures';
import { GuildFlag } from '#component/guild/GuildFlag';
import { nameOf } from '#engine/assets/paths';
import { PageEvent, PageView } from '#engine/ui/PageView';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { GuildBasePanel } from './GuildBasePanel';

const pictures = ({ pages }: PageView): string[] =>
  pages.map((page) => nameOf(page.getComponent(GameSprite)?.source ?? ''));

/** Base of guild forms that also choose the flag, by turning pages of backgrounds and emblems. */
export abstract class GuildFlagPagesPanel extends GuildBasePanel {
  private readonly flagParts = this.parts({
    flag: GuildFlag,
    bgPageView: PageView,
    bgLeftbtn: GameButton,
    bgRightbtn: GameButton,
    avatarPageView: PageView,
    avatarLeftbtn: GameButton,
    avatarRightbtn: GameButton,
  });

  override addEvents(): void {
    const { flagParts } = this;
    const pagers = [
      [flagParts.bgPageView, flagParts.bgLeftbtn, flagParts.bgRightbtn],
      [flagParts.avatarPageView, flagParts.avatarLeftbtn, flagParts.avatarRightbtn],
    ] as const;
    for (const [pages, previousBtn, nextBtn] of pagers) {
      this.onTap(previousBtn, () => pages.turnTo(pages.currentPage - 1));
      this.onTap(nextBtn, () => pages.turnTo(pages.currentPage + 1));
      this.hear(pages.node, PageEvent.Turned, this.drawFlag);
    }
  }

  /** The flag that the open pages show. */
  protected get flag(): Required<Flag> {
    const { bgPageView, avatarPageView } = this.flagParts;
    const open = (pages: PageView) => pictures(pages)[pages.currentPage] ?? '';
    return { icon: open(bgPageView), avatar: open(avatarPageView) };
  }

  /** Opens the pages of a flag's parts; the first page if a part is missing. */
  protected showFlag({ icon, avatar }: Flag = {}): void {
    const { bgPageView, avatarPageView } = this.flagParts;
    const open = (pages: PageView, name: string | undefined) =>
      pages.turnTo(name ? Math.max(0, pictures(pages).indexOf(name)) : 0, 0);
    open(bgPageView, icon);
    open(avatarPageView, avatar);
    this.drawFlag();
  }

  private drawFlag(): void {
    this.flagParts.flag.data = this.flag;
  }
}
