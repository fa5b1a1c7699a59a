import { BTN_COLOR } from '#core/constant/ClientEnum';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameSprite } from '#extension/game/GameSprite';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListEvent } from '#framework/view/list/Cell';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { HeroModule } from '#module/hero/HeroModule';
import { HeroDermaModule } from '#module/hero_derma/HeroDermaModule';
import { NoticeType } from '#module/notice/NoticeType';
import { SummonerModule } from '#module/summoner/SummonerModule';
import { EntityType } from '#proxy/proto/CommonProto';
import { i18n } from '#runtime/i18n';
import { type AvatarRecord, AvatarTab, avatarsOf, isWorn, wornAvatar } from '../avatars';
import { framePicture } from '../framePicture';
import { PlayerModule } from '../PlayerModule';
import { playerRequests } from '../playerRequests';

const tabs = [
  { index: AvatarTab.Normal, text: '普通头像' },
  { index: AvatarTab.Special, text: '特殊头像' },
  { index: AvatarTab.Frame, text: '头像框' },
];

/** Panel to choose the player's picture and frame. */
export class ModifyAvatarPanel extends BasePanel {
  override skinName = 'player/prefabs/ModifyAvatarSkin';
  private readonly ui = this.parts({
    tabBar: TabBarComponent,
    list_heads: ScrollerListComponent,
    img_avatar: GameSprite,
    img_frame: GameSprite,
    lb_heroName: Label,
    lb_condition: Label,
    btn_ope: CommonButtonComponent,
  });
  private records: AvatarRecord[] = [];
  private chosen: AvatarRecord | undefined;

  override updateView(): void {
    markSeen();
    this.ui.tabBar.setData(tabs.map(({ index, text }) => ({ index, text: i18n(text) })));
    this.ui.tabBar.onItemSelectCallback = (tab) => this.onTabbarTap(tab);
    this.ui.tabBar.setIndex(AvatarTab.Normal);
  }

  override addEvents(): void {
    this.hear(this.ui.list_heads, ListEvent.ItemTapped, (index) => this.onAvatarTap(index));
    this.onTap(this.ui.btn_ope, this.onBtnChangeTap);
  }

  /** Lists the pictures of a tab and selects the one in use. */
  private onTabbarTap(tab: AvatarTab): void {
    this.records = avatarsOf(tab);
    this.ui.list_heads.setData(this.records);
    const worn = this.records.findIndex(isWorn);
    this.onAvatarTap(worn);
    if (worn > 0) this.ui.list_heads.scrollToIndex(worn);
  }

  private onAvatarTap(index: number): void {
    this.chosen = this.records[index];
    this.ui.list_heads.selectOnly(this.chosen ? index : -1);
    this.updateTop();
  }

  /** Shows how the player would look with the selected picture or frame. */
  private updateTop(): void {
    const { ui, chosen } = this;
    const isFrame = chosen?.subType === AvatarTab.Frame;
    ui.img_avatar.source = chosen && !isFrame ? ResPathUtils.getShuzhiPath(chosen.avatar) : wornAvatar();
    ui.img_frame.source = framePicture(isFrame ? String(chosen.code) : PlayerModule.Ins.playerInfo?.frame);
    ui.lb_heroName.string = chosen ? i18n(chosen.name) : '';
    ui.btn_ope.color = chosen?.isGet && !isWorn(chosen) ? BTN_COLOR.YELLOW : BTN_COLOR.GRAY;
    ui.lb_condition.string = chosen ? conditionOf(chosen) || (chosen.desc ?? '') : i18n('请选择头像');
  }

  private onBtnChangeTap(): void {
    const { chosen } = this;
    if (!chosen) {
      PopMgr.Ins.show(i18n('请选择头像'));
    } else if (!chosen.isGet) {
      PopMgr.Ins.show(conditionOf(chosen) || chosen.desc || i18n('道具不足'));
    } else {
      const { type, code, avatar } = chosen;
      if (chosen.subType === AvatarTab.Frame) playerRequests.changeFrame(code);
      else playerRequests.changeAvatar({ type, code, avatar });
      this.close();
    }
  }
}

/** Text that tells how to unlock the picture of a hero or skin. */
function conditionOf({ type, isGet, initStar, name }: AvatarRecord): string {
  if (isGet || type === EntityType.EEntityTypeItem) return '';
  if (type === EntityType.EEntityTypeHero) return i18n('该角色达到${0}星可激活', initStar);
  return i18n('解锁${0}皮肤可激活', name);
}

/** Removes the red dots for new pictures. */
function markSeen(): void {
  UserCacheMgr.Ins.saveBaseTypeData('PlayerAvatarHeroHash', HeroModule.Ins.curAvatarHash);
  UserCacheMgr.Ins.saveBaseTypeData('PlayerAvatarSummonerHash', SummonerModule.Ins.curAvatarHash);
  NoticeMgr.Ins.updateNotice(NoticeType.PLAYER_AVATAR_HERO);
  NoticeMgr.Ins.updateNotice(NoticeType.PLAYER_AVATAR_SUMMONERSKIN);
  HeroDermaModule.Ins.cancelDermaHeadRed();
}
