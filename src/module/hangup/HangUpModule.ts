import { HangUpLO } from '#config/table/hangUp';
import { ON_SHOW_DATA_TYPE } from '#core/constant/ClientEnum';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { AppEvent, app } from '#engine/host/App';
import { page } from '#engine/host/page';
import { BATTLE_TORCH_GUIDE_POS, placeOf } from '#framework/battle/data/places';
import { AI_TORCH_ENTITY_ID, BattleCampPosType } from '#framework/battle/data/BattleClientDef';
import { BattleEffectPool } from '#framework/battle/effect/BattleEffectPool';
import { BaseModule } from '#framework/runtime/BaseModule';
import { i18n } from '#framework/runtime/i18n';
import { MVCRegister } from '#framework/runtime/MVCRegister';
import { single } from '#framework/runtime/single';
import { UpdateMgr } from '#framework/runtime/UpdateMgr';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { type UnlockJudge, UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { ExclusiveGroup, MutuallyExclusiveViewOrder as Order, UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BagModule, BagModuleEventType } from '#module/bag/BagModule';
import { adventure } from '#module/battle/adventure';
import { BattleModule } from '#module/battle/BattleModule';
import { BattleMgr } from '#module/battle/driver/BattleMgr';
import { BattleModuleConfig } from '#module/battle/vos/BattleModuleConfig';
import { CommonModule } from '#module/common/CommonModule';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { EHeroEventType, HeroModule } from '#module/hero/HeroModule';
import { NoticeType } from '#module/notice/NoticeType';
import { SummonerModule, SummonerModuleEventType } from '#module/summoner/SummonerModule';
import { EBattleType_Battle_Enum as BattleType } from '#proxy/proto/BattleProto';
import { UnlockType_Common_Enum } from '#proxy/proto/CommonProto';
import type {
  ChallengeInfo_HangUpSystem_S2C,
  DealOfflineHangUpR_HangUpSystem_S2C,
  HangUpInfo_HangUpSystem_S2C,
  TurretInfo_HangUpSystem_S2C,
} from '#proxy/proto/HangUpSystemProto';
import { TurretInfo_HangUpSystem_S2C as Torch } from '#proxy/proto/HangUpSystemProto';
import type { GetLoginGameCommonInfoR_LoginGame_S2C } from '#proxy/proto/LoginGameProto';
import { EPropType_Prop_Enum } from '#proxy/proto/PropProto';
import { HangUpSystemProxy } from '#proxy/proxy/HangUpSystemProxy';
import { isAlone } from '#rules/growth/adventure';
import { AdventureLoop } from './AdventureLoop';
