import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { Node } from '#engine/scene/Node';
import { PlayerModule } from '#module/player/PlayerModule';
import { placesAround, type RankRecord } from '../contestPlaces';
import { ActView23BgComp } from '../items/ActView23BgComp';
import { ActView23ItemComp } from '../items/ActView23ItemComp';
import { ContestView } from './ContestView';

/** Speed of the clouds, in units per second. */
const [IDLE_SPEED, FLIGHT_SPEED] = [50, 520];
/** Seconds in which the player's airship floats from its lowest point to its highest. */
const [IDLE_FLOAT_TIME, FLIGHT_FLOAT_TIME] = [0.9, 0.1];
/** Seconds of a flight. */
const FLIGHT_TIME = 1;

/** Airships: a day's contest. Coal takes the player's ship past those of the opponents. */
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

  protected get useButton(): ColorCostBtnComponent {
    return this.ui.btn_Touch;
  }

  override addEvents(): void {
    super.addEvents();
    this.setFlying(false);
  }

  protected override onTurnEnd(): void {
    this.setFlying(false);
  }

  protected showRanks(ranks: readonly RankRecord[]): void {
    const { playerInfo } = PlayerModule.Ins;
    const { ownRecord, places } = placesAround(ranks, playerInfo?.playerId ?? 0);
    const unranked = playerInfo && { rank: 0, key: 0, playerBaseInfo: playerInfo };
    this.ui.ActView23Self.data = { rankData: ownRecord ?? unranked };
    for (const [i, place] of this.others.entries()) place.data = { rankData: places[i] };
  }

  protected celebrate(end: () => void): void {
    this.setFlying(true);
    this.timers.after(FLIGHT_TIME, end);
  }

  private get others(): readonly ActView23ItemComp[] {
    const { ui } = this;
    const ahead = [ui.ActView23Item1, ui.ActView23Item2, ui.ActView23Item3];
    return [...ahead, ui.ActView23Item4, ui.ActView23Item5, ui.ActView23Item6];
  }

  private setFlying(isOn: boolean): void {
    const { bg_1, bg_2, uiSpine_1, ActView23Self } = this.ui;
    for (const sky of [bg_1, bg_2]) sky.setSpeed(isOn ? FLIGHT_SPEED : IDLE_SPEED);
    for (const place of [ActView23Self, ...this.others]) place.isMarked = !isOn;
    ActView23Self.setFloatTime(isOn ? FLIGHT_FLOAT_TIME : IDLE_FLOAT_TIME);
    uiSpine_1.active = isOn;
  }
}
