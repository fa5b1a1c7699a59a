import { HeroFormationChangePosItemComp, type Wish } from '#component/hero/HeroFormationChangePosItemComp';
import { professionOf, setUpProfessions } from '#component/hero/professionTabs';
import { HeroPutDownType, HeroPutOnType } from '#component/hero/putOnAndDown';
import { FriendCansLO } from '#config/table/friends';
import { BTN_COLOR, CAN_LEVEL_TO_MODULEID } from '#core/constant/ClientEnum';
import { Widget } from '#engine/layout/Widget';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { BtnEventType, GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { i18n } from '#framework/runtime/i18n';
import { BaseView } from '#framework/view/base/BaseView';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { mayJoin, ofProfession } from '#module/formation/candidates';
import type { FormationCandidate } from '#module/formation/items/HeroFormationViewHeroItemComponent';
import { TeamFormationModule, TeamFormationModuleEventType } from '#module/formation/TeamFormationModule';
import { HeroModule } from '#module/hero/HeroModule';
import { PlayerModule, PlayerModuleEventType } from '#module/player/PlayerModule';
import { MODULE_Common_Enum as Feature } from '#proxy/proto/CommonProto';
import type { CanInfo_Friend_S2C } from '#proxy/proto/FriendProto';
import { CanInfo_Friend_S2C as CanInfo, type CanInfo_Friend_S2C as Can } from '#proxy/proto/FriendProto';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { heroesFor } from '../canTeam';
import { friendRequests } from '../friendRequests';
import { TeamPlate } from '../items/TeamPlate';
import { FriendCanInfoPanel } from '../views';

export interface CanData {
  readonly canInfo: Can;
  readonly ownerId: number;
}
