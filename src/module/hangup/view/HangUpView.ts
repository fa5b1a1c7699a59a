import { PerformType } from '#core/constant/ClientEnum';
import { SDKMgr } from '#core/sdk/SDKMgr';
import type { Point } from '#engine/math/geometry';
import { Node } from '#engine/scene/Node';
import { AudioConfig } from '#extension/audio/AudioConfig';
import { AudioMgr } from '#extension/audio/AudioMgr';
import { BaseView } from '#framework/view/base/BaseView';
import type { SubView } from '#framework/view/base/SubView';
import { keepInSafeArea } from '#framework/view/safeArea';
import { BattleModule } from '#module/battle/BattleModule';
import { BattleMgr } from '#module/battle/driver/BattleMgr';
import type { BattleShellHooks } from '#module/battle/driver/BattleRuntime';
import { BattleShellController } from '#module/battle/driver/BattleShellController';
import { CommonModule } from '#module/common/CommonModule';
import { CommonModuleEventType } from '#module/common/CommonModuleEventType';
import type { BTN_ID } from '#module/main/MainBtnConfig';
import { PlayerModule, PlayerModuleEventType } from '#module/player/PlayerModule';
import { BattleType } from '#proxy/proto/BattleProto';
import { HangUpModule } from '../HangUpModule';
import { HangUpModuleEventType } from '../HangUpModuleEventType';
import { homeGuests } from '../homeGuests';
import { AdviceCard } from './home/AdviceCard';
import { ButtonGroups } from './home/ButtonGroups';
import { CanyonTip } from './home/CanyonTip';
import { CoinCounter } from './home/CoinCounter';
import { Landscape } from './home/Landscape';
import { OfflinePot } from './home/OfflinePot';
import { PlayerCard } from './home/PlayerCard';
import { placeForHost } from './home/placeForHost';
import { RecordButton } from './home/RecordButton';
import { Testers } from './home/Testers';
import { WayAhead } from './home/WayAhead';

/** The adventure's screen, to which the game always returns: the endless battle, and independent parts around it. */
export class HangUpView extends BaseView implements BattleShellHooks {
  override skinName = 'hangup/prefabs/view/hangupView';
  override alwaysCache = true;
  override isPlayDefaultCloseSound = false;
  private readonly ui = this.parts({ battle_layer: Node, backdrop: Node, gp_chat: Node, gp_broadcast: Node });
  private readonly buttons = new ButtonGroups();
  private readonly player = new PlayerCard();
  private readonly canyon = new CanyonTip();
  private readonly land = new Landscape();
  private readonly home = [
    this.buttons,
    this.player,
    this.canyon,
    this.land,
    new WayAhead(),
    new OfflinePot(),
    new CoinCounter(),
    new AdviceCard(),
    new RecordButton(),
    new Testers(),
  ];
  /** Parts provided by other features. */
  private readonly guests: SubView[] = [];
  private battle: BattleShellController | undefined;
  /** Root of the battle's nodes, once they are adapted to this screen. */
  private field: Node | undefined;

  override init(root: Node): void {
    placeForHost(root);
    for (const part of this.home) part.init(root);
    this.battle = new BattleShellController(BattleMgr.Ins.getRuntime(BattleType.EBattleTypeHangUpSystem));
    const isSilent = Boolean(SDKMgr.Ins.getPerformConfig(PerformType.CloseWorldChat, 1));
    this.addGuest(this.ui.gp_chat, isSilent ? undefined : homeGuests.chat);
    this.addGuest(this.ui.gp_broadcast, homeGuests.broadcast);
    this.tellHost(true);
  }

  override updateView(): void {
    this.buttons.updateButtons();
    this.player.updateView();
    this.canyon.updateView();
    for (const guest of this.guests) guest.updateView();
  }

  override addEvents(): void {
    this.hear(PlayerModule.Ins, PlayerModuleEventType.PlayerInfoUpdate, this.updateView);
    this.hear(HangUpModule.Ins, HangUpModuleEventType.BattleStart, () => this.battle?.start());
    this.hear(HangUpModule.Ins, HangUpModuleEventType.UpdateBtns, this.onNews);
    this.hear(CommonModule.Ins, CommonModuleEventType.BeforeRestart, () => this.buttons.clear());
    for (const part of this.home) part.open();
    for (const guest of this.guests) guest.show();
    this.battle?.link(this, this.ui.battle_layer);
  }

  override removeEvents(): void {
    for (const part of this.home) part.close();
    for (const guest of this.guests) guest.hide();
    this.battle?.unlink(this, this.ui.battle_layer);
  }

  override onVisibleChange(): void {
    this.focusBattle(this.visible);
    this.tellHost(this.visible);
  }

  override onClose(): void {
    this.focusBattle(false);
    AudioMgr.Ins.playSound(AudioConfig.UI_Switch);
  }

  override destroy(): void {
    this.battle?.clear(true);
    this.battle = undefined;
    for (const guest of this.guests.splice(0)) guest.dispose();
    this.buttons.clear();
    super.destroy();
  }

  /** The battle replaces the backdrop by its own, and its upper parts are moved into the safe area. */
  onBattleFrameShow(): void {
    this.ui.backdrop.drawn = false;
    const [field] = this.ui.battle_layer.children;
    if (!field || field === this.field) return;
    this.field = field;
    this.land.take(field);
    keepInSafeArea(field, false, true);
  }

  onBattleFrameHide(): void {
    this.ui.backdrop.drawn = true;
  }

  // --- used by the guide ---

  getEntryIcon(id: BTN_ID): Node | null {
    return this.buttons.getEntryIcon(id);
  }

  /** World position of the summoner's torch. */
  getBattleRoleWorldPos(): Point {
    return this.ui.battle_layer.toWorld(HangUpModule.Ins.rolePos);
  }

  private onNews(): void {
    this.player.updateVoucher();
    this.canyon.updateView();
  }

  private focusBattle(isOn: boolean): void {
    BattleModule.Ins.getRuntime(BattleType.EBattleTypeHangUpSystem)?.focus(isOn);
    HangUpModule.Ins.viewOnForce = isOn;
  }

  private addGuest(node: Node, make: (() => SubView) | undefined): void {
    node.active = make !== undefined;
    const guest = make?.();
    if (!guest) return;
    guest.init(node);
    this.guests.push(guest);
  }

  /** Some hosts show a button for their customer service on this screen only. */
  private tellHost(visible: boolean): void {
    if (SDKMgr.Ins.getPerformConfig(PerformType.TouTiao, 0)) {
      SDKMgr.Ins.sdk.cmd({ type: 'TTKefu', visible });
    }
  }
}
