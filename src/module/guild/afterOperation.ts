import { PopMgr } from '#framework/view/PopMgr';
import type { GuildBaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import {
  type Apply_Guild_S2C,
  type GuildMember_Guild_S2C,
  GuildOperationType,
  GuildPosition,
} from '#proxy/proto/GuildProto';
import { i18n } from '#runtime/i18n';
import type { GuildModule } from './GuildModule';
import { GuildModuleEventType } from './GuildModuleEventType';

type Guild = GuildBaseInfo_GameDef_S2C;
type Member = GuildMember_Guild_S2C;

/** Whom an operation was about: a guild to join, a member or an applicant. */
export type Target = Guild | Member | Apply_Guild_S2C;

type Step = (store: GuildModule, target: Target | undefined, isFromChat: boolean) => void;

const playerOf = (target: Target | undefined): number =>
  (target as Member | undefined)?.baseInfo?.playerId ?? 0;

function raiseTo(position: GuildPosition, words: string): Step {
  return (store, target) => {
    PopMgr.Ins.show(i18n(words));
    const member = store.getMemberByPlayerId(playerOf(target));
    if (member) member.position = position;
  };
}

/** The applicants are dealt with, or one of them is. */
function judged(event: GuildJudged, isOne: boolean): Step {
  return (store, target) => {
    const isLeft = ({ baseInfo }: Apply_Guild_S2C) => isOne && baseInfo?.playerId !== playerOf(target);
    store.applyList = store.applyList.filter(isLeft);
    store.dispatchEvent(event);
  };
}

type GuildJudged =
  | GuildModuleEventType.GuildOperationAgreeJoin
  | GuildModuleEventType.GuildOperationAgreeAll
  | GuildModuleEventType.GuildOperationRejectJoin
  | GuildModuleEventType.GuildOperationRejectAll;

const steps: Partial<Record<GuildOperationType, Step>> = {
  [GuildOperationType.AppointVice]: raiseTo(GuildPosition.EGuildPositionTypeVicePresident, '任命成功'),
  [GuildOperationType.RelieveVice]: raiseTo(GuildPosition.EGuildPositionTypeOridinary, '解除成功'),
  [GuildOperationType.AppointPresbyter]: raiseTo(GuildPosition.EGuildPositionTypePresbyter, '任命成功'),
  [GuildOperationType.RelievePresbyter]: raiseTo(GuildPosition.EGuildPositionTypeOridinary, '解除成功'),
  [GuildOperationType.Transfer]: raiseTo(GuildPosition.EGuildPositionTypePresident, '联盟转让成功'),
  [GuildOperationType.TickOut]: (store, target) => {
    store.removeMemberByPlayerId(playerOf(target));
    store.dispatchEvent(GuildModuleEventType.GuildOperationTickOut);
  },
  [GuildOperationType.Quit]: (store) => {
    PopMgr.Ins.show(i18n('退出成功'));
    store.dispatchEvent(GuildModuleEventType.GuildOperationQuit);
  },
  [GuildOperationType.Join]: (store, target, isFromChat) => {
    store.isFromChat = isFromChat;
    store.apply(target as Guild);
  },
  [GuildOperationType.CancelJoin]: (store, target) => store.withdraw((target as Guild).id),
  [GuildOperationType.AgreeJoin]: judged(GuildModuleEventType.GuildOperationAgreeJoin, true),
  [GuildOperationType.AgreeAll]: judged(GuildModuleEventType.GuildOperationAgreeAll, false),
  [GuildOperationType.RejectJoin]: judged(GuildModuleEventType.GuildOperationRejectJoin, true),
  [GuildOperationType.RejectAll]: judged(GuildModuleEventType.GuildOperationRejectAll, false),
};

/** What the store changes by itself once the server has agreed. */
export function afterOperation(
  store: GuildModule,
  type: GuildOperationType,
  target?: Target,
  isFromChat = false,
): void {
  steps[type]?.(store, target, isFromChat);
}
