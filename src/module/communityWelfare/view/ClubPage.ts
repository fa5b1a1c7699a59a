import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { BaseView } from '#framework/view/base/BaseView';
import { enterClub, showClubButton } from '../club';

/** Page with a button into the club at its foot. The host draws its own button over `btn_go`. */
export abstract class ClubPage extends BaseView {
  private readonly way = this.parts({ btn_go: CommonButtonComponent });

  override addEvents(): void {
    this.onTap(this.way.btn_go, enterClub);
  }

  override show(): void {
    super.show();
    this.updateBtn();
  }

  override hide(): void {
    super.hide();
    showClubButton(false);
  }

  updateBtn(): void {
    showClubButton(true);
  }
}
