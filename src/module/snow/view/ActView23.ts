import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { Node } from '#engine/scene/Node';
import { PlayerModule } from '#module/player/PlayerModule';
import { clock } from '#runtime/Clock';
import { placesAround, type RankRecord } from '../contestPlaces';
import { ActView23BgComp } from '../items/ActView23BgComp';
import { ActView23ItemComp } from '../items/ActView23ItemComp';
import { ContestView } from './ContestView';

/** Clouds and the player's airship: at rest, and while it flies on. */
const [CALM, FAST] = [50, 520];
const [FLOAT, SHAKE] = [0.9, 0.1];
const FLIGHT = 1000;

/** Airships: a day's contest. Coal takes the player's ship past those of others. */
export class Actview23 extends ContestView {
  override skinName = 'activity/prefabs/views/Actview23';
  protected readonly order = { btn_buyText: '使用', tittleText: '加能量' };
  private readonly ui = this.parts({
    ActView23Self: ActView23ItemComp,
    ActView23Item1: ActView23ItemComp,
    ActView23Item2: ActView23ItemComp,
    ActView23Item3: ActView23ItemComp,
    ActView23Item4: ActView23ItemComp,
    ActView23Item5: ActView23ItemComp,
    ActView23Item6: ActView23ItemComp,
    bg_1: ActView23BgComp,
    bg_2: ActView23BgComp,
    uiSpine_1: Node,
    btn_Touch: ColorCostBtnComponent,
  });
  private landing = 0;

  protected get useButton(): ColorCostBtnComponent {
    return this.ui.btn_Touch;
  }

  override addEvents(): void {
    super.addEvents();
    this.setFlying(false);
  }

  protected override onTurnEnd(): void {
    clock.cancel(this.landing);
    this.setFlying(false);
  }

  protected showRanks(ranks: readonly RankRecord[]): void {
    const { playerInfo } = PlayerModule.Ins;
    const { own, places } = placesAround(ranks, playerInfo?.playerId ?? 0);
    const waiting = playerInfo && { rank: 0, key: 0, playerBaseInfo: playerInfo };
    this.ui.ActView23Self.data = { rankData: own ?? waiting };
    for (const [i, place] of this.others.entries()) place.data = { rankData: places[i] };
  }

  protected celebrate(end: () => void): void {
    this.setFlying(true);
    this.landing = clock.after(FLIGHT, end);
  }

  private get others(): readonly ActView23ItemComp[] {
    const { ui } = this;
    const ahead = [ui.ActView23Item1, ui.ActView23Item2, ui.ActView23Item3];
    return [...ahead, ui.ActView23Item4, ui.ActView23Item5, ui.ActView23Item6];
  }

  private setFlying(isOn: boolean): void {
    const { bg_1, bg_2, uiSpine_1, ActView23Self } = this.ui;
    for (const sky of [bg_1, bg_2]) sky.setSpeed(isOn ? FAST : CALM);
    for (const place of [ActView23Self, ...this.others]) place.isMarked = !isOn;
    ActView23Self.setFloatTime(isOn ? SHAKE : FLOAT);
    uiSpine_1.active = isOn;
  }
}
