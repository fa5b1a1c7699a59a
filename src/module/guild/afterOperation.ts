import { PopMgr } from '#framework/view/PopMgr';
import type { GuildBaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import {
  type Apply_Guild_S2C,
  type GuildMember_Guild_S2C,
  GuildOperationType,
  GuildPosition,
} from '#proxy/proto/GuildProto';
import { GuildProxy } from '#proxy/proxy/GuildProxy';
import { i18n } from '#runtime/i18n';
import type { GuildModule } from './GuildModule';
import { GuildModuleEventType } from './GuildModuleEventType';

type Guild = GuildBaseInfo_GameDef_S2C;
type Member = GuildMember_Guild_S2C;

/** What an operation is applied to: a guild to join, a member or an applicant. */
export type Target = Guild | Member | Apply_Guild_S2C;

type Step = (store: GuildModule, target: Target | undefined, isFromChat: boolean) => void;

const playerIdOf = (target: Target | undefined): number =>
  (target as Member | undefined)?.baseInfo?.playerId ?? 0;

function setPosition(position: GuildPosition, words: string): Step {
  return (store, target) => {
    PopMgr.Ins.show(i18n(words));
    const member = store.getMemberByPlayerId(playerIdOf(target));
    if (member) member.position = position;
  };
}

/** Removes the applicant, or without `isOne` all applicants, and dispatches the event. */
function removeApplicants(event: ApplicantEvent, isOne: boolean): Step {
  return (store, target) => {
    const remains = ({ baseInfo }: Apply_Guild_S2C) => isOne && baseInfo?.playerId !== playerIdOf(target);
    store.applyList = store.applyList.filter(remains);
    store.dispatchEvent(event);
  };
}

/** Removes the applicants, who are members now, and requests the members. */
function admitApplicants(event: ApplicantEvent, isOne: boolean): Step {
  const remove = removeApplicants(event, isOne);
  return (...args) => {
    GuildProxy.Ins.GetMemberListRequest([]);
    remove(...args);
  };
}

type ApplicantEvent =
  | GuildModuleEventType.GuildOperationAgreeJoin
  | GuildModuleEventType.GuildOperationAgreeAll
  | GuildModuleEventType.GuildOperationRejectJoin
  | GuildModuleEventType.GuildOperationRejectAll;

const steps: Partial<Record<GuildOperationType, Step>> = {
  [GuildOperationType.AppointVice]: setPosition(GuildPosition.EGuildPositionTypeVicePresident, '任命成功'),
  [GuildOperationType.RelieveVice]: setPosition(GuildPosition.EGuildPositionTypeOridinary, '解除成功'),
  [GuildOperationType.AppointPresbyter]: setPosition(GuildPosition.EGuildPositionTypePresbyter, '任命成功'),
  [GuildOperationType.RelievePresbyter]: setPosition(GuildPosition.EGuildPositionTypeOridinary, '解除成功'),
  [GuildOperationType.Transfer]: setPosition(GuildPosition.EGuildPositionTypePresident, '联盟转让成功'),
  [GuildOperationType.TickOut]: (store, target) => {
    store.removeMemberByPlayerId(playerIdOf(target));
    store.dispatchEvent(GuildModuleEventType.GuildOperationTickOut);
  },
  [GuildOperationType.Quit]: (store) => {
    PopMgr.Ins.show(i18n('退出成功'));
    store.dispatchEvent(GuildModuleEventType.GuildOperationQuit);
  },
  [GuildOperationType.Join]: (store, target, isFromChat) => {
    store.isFromChat = isFromChat;
    store.apply(target as Guild);
    // The list of guilds marks the request, and a guild that accepts at once opens; the chat shows neither.
    if (isFromChat && !(target as Guild).requireInfo?.agreeAll)
      PopMgr.Ins.show(i18n('已申请加入，请等待通过'));
  },
  [GuildOperationType.CancelJoin]: (store, target) => store.withdraw((target as Guild).id),
  [GuildOperationType.AgreeJoin]: admitApplicants(GuildModuleEventType.GuildOperationAgreeJoin, true),
  [GuildOperationType.AgreeAll]: admitApplicants(GuildModuleEventType.GuildOperationAgreeAll, false),
  [GuildOperationType.RejectJoin]: removeApplicants(GuildModuleEventType.GuildOperationRejectJoin, true),
  [GuildOperationType.RejectAll]: removeApplicants(GuildModuleEventType.GuildOperationRejectAll, false),
};

/** Updates the store after the server has carried out an operation. */
export function afterOperation(
  store: GuildModule,
  type: GuildOperationType,
  target?: Target,
  isFromChat = false,
): void {
  steps[type]?.(store, target, isFromChat);
}
