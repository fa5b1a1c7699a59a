import { type Ending, RequestGate } from '#extension/socket/RequestGate';
import { ifRefused, RequestWaiter } from '#extension/socket/RequestWaiter';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { askForGains } from '#module/net/lateGains';
import { nameGate } from '#module/player/renaming';
import { GuildOperationType } from '#proxy/proto/GuildProto';
import type { Profession } from '#proxy/proto/HeroProto';
import { GuildProxy } from '#proxy/proxy/GuildProxy';
import { GuildSkillProxy } from '#proxy/proxy/GuildSkillProxy';
import { GuildTranscriptProxy } from '#proxy/proxy/GuildTranscriptProxy';
import type { Target } from './afterOperation';
import { GuildModule } from './GuildModule';

type Message<N extends keyof GuildProxy> = GuildProxy[N] extends (message: infer M, args?: unknown[]) => void
  ? M
  : never;

const askForGuild = () => GuildModule.Ins.getGuildBaseInfo();
const askForSkills = () => GuildSkillProxy.Ins.GetGuildSkillInfoRequest([]);
const askForBoss = () => GuildTranscriptProxy.Ins.GetGuildTranscriptInfoRequest([]);

const { AgreeAll, RejectAll } = GuildOperationType;

type Change = 'founding' | 'signIn' | 'notice' | 'rules' | 'flag';

/** One request at a time for each kind of change, and for each guild, member or applicant. */
const gate = new RequestGate(ifRefused(askForGuild));
const searches = new RequestGate();
const lessonGate = new RequestGate(ifRefused(askForSkills));

const idOf = (target: Target | undefined): number => {
  if (!target) return 0;
  return 'baseInfo' in target ? (target.baseInfo?.playerId ?? 0) : (target as { id: number }).id;
};

/** Requests of the guild's screens. The store handles the replies. */
export const guildRequests = {
  /** Whether such a change is pending. If so, a player who has tapped is told. */
  mustWait: (what: Change): boolean => gate.mustWait(what),

  search(key: string): void {
    searches.ask((args) => GuildProxy.Ins.SearchGuildRequest({ key }, args), undefined, key);
    SocketMgr.Ins.tellIfOffline();
  },
  found: (guild: Message<'CreateGuildRequest'>): void =>
    gate.ask((args) => GuildProxy.Ins.CreateGuildRequest(guild, args), undefined, 'founding'),

  /** Joins, appoints, expels and so on. `target` is the guild, member or applicant concerned. */
  operate(operationType: GuildOperationType, target?: Target, end?: Ending, isFromChat = false): void {
    const message = { operationType, id: idOf(target) };
    const send = (args: unknown[]) =>
      GuildProxy.Ins.GuildOperationRequest(message, [message, target, isFromChat, ...args]);
    const ask = () => gate.ask(send, end, message.id);
    // A decision about all applicants waits for those about single ones.
    if (operationType === AgreeAll || operationType === RejectAll) {
      gate.whenFree(() => {
        if (GuildModule.Ins.applyList.length) ask();
      });
    } else ask();
  },
  signIn: (): void =>
    askForGains(gate, (args) => GuildProxy.Ins.GuildDevoteRequest(args), undefined, 'signIn'),
  members: (): void => GuildProxy.Ins.GetMemberListRequest([]),
  membersOf: (guildId: number): void => GuildProxy.Ins.GetGuildMemberListRequest({ guildId }, []),

  rename: (name: string): void =>
    nameGate.ask((args) =>
      GuildProxy.Ins.ChangeNameRequest({ name }, [
        new RequestWaiter(undefined, ifRefused(askForGuild)),
        ...args,
      ]),
    ),
  setNotice: (notice: string): void =>
    gate.ask((args) => GuildProxy.Ins.SetNoticeRequest({ notice }, args), undefined, 'notice'),
  setRequirements: (rules: Message<'ModifyRequireRequest'>, end?: Ending): void =>
    gate.ask((args) => GuildProxy.Ins.ModifyRequireRequest(rules, args), end, 'rules'),
  setFlag: (flag: Message<'ChangeAvatarRequest'>, end?: Ending): void =>
    gate.ask((args) => GuildProxy.Ins.ChangeAvatarRequest(flag, args), end, 'flag'),

  skills: askForSkills,
  /** For learning and resetting skills. Until that ends, the known levels and prices may be out of date. */
  lessonGate,
  learn(professionType: Profession, type: number, num: number, end: Ending): void {
    const message = { professionType, type, num };
    lessonGate.ask((args) => GuildSkillProxy.Ins.LearnGuildSkillRequest(message, [message, ...args]), end);
  },
  resetSkills: (professionType: Profession): void =>
    askForGains(lessonGate, (args) => GuildSkillProxy.Ins.ResetGuildSkillRequest({ professionType }, args)),

  /** Requests the player's remaining tries, and the last boss that the guild has killed. */
  boss: askForBoss,
  /** `isPaid`: buys a try or uses a ticket. `args` are passed along with the request. */
  challengeBoss: (stage: number, isPaid: boolean, args: unknown[]): void =>
    GuildTranscriptProxy.Ins.ChallengeGuildTranscriptRequest(isPaid ? { id: stage, num: 1 } : { id: stage }, [
      new RequestWaiter(undefined, ifRefused(askForBoss)),
      ...args,
    ]),
};
