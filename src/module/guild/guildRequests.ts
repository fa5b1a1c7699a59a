import { RequestWaiter } from '#extension/socket/RequestWaiter';
import { BagModule } from '#module/bag/BagModule';
import type { GuildOperationType } from '#proxy/proto/GuildProto';
import type { Profession } from '#proxy/proto/HeroProto';
import { GuildProxy } from '#proxy/proxy/GuildProxy';
import { GuildSkillProxy } from '#proxy/proxy/GuildSkillProxy';
import { GuildTranscriptProxy } from '#proxy/proxy/GuildTranscriptProxy';
import type { Target } from './afterOperation';
import { GuildModule } from './GuildModule';

type Message<N extends keyof GuildProxy> = GuildProxy[N] extends (message: infer M, args?: unknown[]) => void
  ? M
  : never;

/** What was refused or got no answer may have happened all the same, or somebody else has been faster. */
const waiter = (askAgain = () => GuildModule.Ins.getGuildBaseInfo()) =>
  new RequestWaiter(undefined, (failure) => {
    if (failure.reason === 'unsent') return;
    askAgain();
    BagModule.Ins.doubt(failure);
  });
const askForSkills = () => GuildSkillProxy.Ins.GetGuildSkillInfoRequest([]);
const askForBoss = () => GuildTranscriptProxy.Ins.GetGuildTranscriptInfoRequest([]);

const idOf = (target: Target | undefined): number => {
  if (!target) return 0;
  return 'baseInfo' in target ? (target.baseInfo?.playerId ?? 0) : (target as { id: number }).id;
};

/**
 * What the guild's screens ask the server for. The store hears the answers. `args` go along with a request: a
 * `RequestWaiter` among them hears its end.
 */
export const guildRequests = {
  search: (key: string, args: unknown[] = []): void => GuildProxy.Ins.SearchGuildRequest({ key }, args),
  found: (guild: Message<'CreateGuildRequest'>, args: unknown[] = []): void =>
    GuildProxy.Ins.CreateGuildRequest(guild, [waiter(), ...args]),

  /** Joins, appoints, expels and the rest. `target` is the guild, the member or the applicant whom it is about. */
  operate(
    operationType: GuildOperationType,
    target?: Target,
    isFromChat = false,
    args: unknown[] = [],
  ): void {
    const message = { operationType, id: idOf(target) };
    GuildProxy.Ins.GuildOperationRequest(message, [message, target, isFromChat, waiter(), ...args]);
  },
  signIn: (args: unknown[] = []): void => GuildProxy.Ins.GuildDevoteRequest([waiter(), ...args]),
  members: (): void => GuildProxy.Ins.GetMemberListRequest([]),
  membersOf: (guildId: number, args: unknown[] = []): void =>
    GuildProxy.Ins.GetGuildMemberListRequest({ guildId }, args),

  rename: (name: string, args: unknown[] = []): void =>
    GuildProxy.Ins.ChangeNameRequest({ name }, [waiter(), ...args]),
  setNotice: (notice: string, args: unknown[] = []): void =>
    GuildProxy.Ins.SetNoticeRequest({ notice }, [waiter(), ...args]),
  setRequirements: (rules: Message<'ModifyRequireRequest'>, args: unknown[] = []): void =>
    GuildProxy.Ins.ModifyRequireRequest(rules, [waiter(), ...args]),
  setFlag: (flag: Message<'ChangeAvatarRequest'>, args: unknown[] = []): void =>
    GuildProxy.Ins.ChangeAvatarRequest(flag, [waiter(), ...args]),

  skills: askForSkills,
  learn: (professionType: Profession, type: number, num: number, args: unknown[] = []): void => {
    const message = { professionType, type, num };
    GuildSkillProxy.Ins.LearnGuildSkillRequest(message, [message, waiter(askForSkills), ...args]);
  },
  resetSkills: (professionType: Profession, args: unknown[] = []): void =>
    GuildSkillProxy.Ins.ResetGuildSkillRequest({ professionType }, [waiter(askForSkills), ...args]),

  /** The player's tries, and how far the guild has come. */
  boss: askForBoss,
  /** `isPaid`: with a try that is bought for it, or a ticket. */
  challengeBoss: (stage: number, isPaid: boolean, args: unknown[] = []): void =>
    GuildTranscriptProxy.Ins.ChallengeGuildTranscriptRequest(isPaid ? { id: stage, num: 1 } : { id: stage }, [
      waiter(askForBoss),
      ...args,
    ]),
};
