import { Node } from '#engine/scene/Node';
import { EditBox } from '#engine/text/edit/EditBox';
import { Label } from '#engine/text/Label';
import { PageEvent, PageView } from '#engine/ui/PageView';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameButton } from '#extension/game/GameButton';

/** Pages of `checkTypePageView`. */
const [APPROVAL_PAGE, OPEN_PAGE] = [0, 1];

/** Chooses whether a guild accepts anyone, or approves each applicant, who then needs a minimum power. */
export class ApprovalChoice extends BaseComponent {
  private readonly ui = this.parts({
    checkTypePageView: PageView,
    checkLeftbtn: GameButton,
    checkRightbtn: GameButton,
    applyFightCapGp: Node,
    applyFightCapEdt: EditBox,
    inviteWords: Label,
  });

  /** Text of the invitation that the guild posts in the chat. */
  set invitation(words: string) {
    this.ui.inviteWords.string = words;
  }

  get agreeAll(): boolean {
    return this.ui.checkTypePageView.currentPage === OPEN_PAGE;
  }
  set agreeAll(value: boolean) {
    this.ui.checkTypePageView.turnTo(value ? OPEN_PAGE : APPROVAL_PAGE, 0);
    this.draw();
  }

  /** The minimum power as typed; undefined if the text isn't a valid number. */
  get fightLimit(): number | undefined {
    const typed = this.ui.applyFightCapEdt.string;
    const limit = Number(typed);
    return typed !== '' && Number.isSafeInteger(limit) && limit >= 0 ? limit : undefined;
  }
  set fightLimit(value: number | undefined) {
    this.ui.applyFightCapEdt.string = value === undefined ? '' : String(value);
  }

  override onEnable(): void {
    super.onEnable();
    const { checkTypePageView: pages, checkLeftbtn, checkRightbtn } = this.ui;
    this.hear(pages.node, PageEvent.Turned, this.draw);
    this.onTap(checkLeftbtn, () => pages.turnTo(pages.currentPage - 1));
    this.onTap(checkRightbtn, () => pages.turnTo(pages.currentPage + 1));
    this.draw();
  }

  private draw(): void {
    const { checkLeftbtn, checkRightbtn, applyFightCapGp } = this.ui;
    applyFightCapGp.active = !this.agreeAll;
    checkLeftbtn.node.active = this.agreeAll;
    checkRightbtn.node.active = !this.agreeAll;
  }
}
