import { RequestGate } from '#extension/socket/RequestGate';
import { ifRefused, RequestWaiter } from '#extension/socket/RequestWaiter';
import type { GuildBaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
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

const reloadIfRefused = (reload = () => GuildModule.Ins.getGuildBaseInfo()) =>
  new RequestWaiter(undefined, ifRefused(reload));
const applications = new RequestGate();
const askForSkills = () => GuildSkillProxy.Ins.GetGuildSkillInfoRequest([]);
const askForBoss = () => GuildTranscriptProxy.Ins.GetGuildTranscriptInfoRequest([]);

const idOf = (target: Target | undefined): number => {
  if (!target) return 0;
  return 'baseInfo' in target ? (target.baseInfo?.playerId ?? 0) : (target as { id: number }).id;
};

/**
 * Requests of the guild's screens. The store handles the replies. A `RequestWaiter` in `args` is called when the
 * request has ended.
 */
export const guildRequests = {
  search: (key: string, args: unknown[] = []): void => GuildProxy.Ins.SearchGuildRequest({ key }, args),
  found: (guild: Message<'CreateGuildRequest'>, args: unknown[] = []): void =>
    GuildProxy.Ins.CreateGuildRequest(guild, [reloadIfRefused(), ...args]),

  /** Joins, appoints, expels and so on. `target` is the guild, member or applicant concerned. */
  operate(
    operationType: GuildOperationType,
    target?: Target,
    isFromChat = false,
    args: unknown[] = [],
  ): void {
    const message = { operationType, id: idOf(target) };
    GuildProxy.Ins.GuildOperationRequest(message, [message, target, isFromChat, reloadIfRefused(), ...args]);
  },
  /** Applies to a guild or withdraws the application, with one request at a time for each guild. */
  apply: (operation: GuildOperationType, guild: GuildBaseInfo_GameDef_S2C, isFromChat = false): void =>
    applications.ask(
      (args) => guildRequests.operate(operation, guild, isFromChat, args),
      undefined,
      guild.id,
    ),
  signIn: (args: unknown[] = []): void => GuildProxy.Ins.GuildDevoteRequest([reloadIfRefused(), ...args]),
  members: (): void => GuildProxy.Ins.GetMemberListRequest([]),
  membersOf: (guildId: number): void => GuildProxy.Ins.GetGuildMemberListRequest({ guildId }, []),

  rename: (name: string, args: unknown[] = []): void =>
    GuildProxy.Ins.ChangeNameRequest({ name }, [reloadIfRefused(), ...args]),
  setNotice: (notice: string, args: unknown[] = []): void =>
    GuildProxy.Ins.SetNoticeRequest({ notice }, [reloadIfRefused(), ...args]),
  setRequirements: (rules: Message<'ModifyRequireRequest'>, args: unknown[] = []): void =>
    GuildProxy.Ins.ModifyRequireRequest(rules, [reloadIfRefused(), ...args]),
  setFlag: (flag: Message<'ChangeAvatarRequest'>, args: unknown[] = []): void =>
    GuildProxy.Ins.ChangeAvatarRequest(flag, [reloadIfRefused(), ...args]),

  skills: askForSkills,
  learn: (professionType: Profession, type: number, num: number, args: unknown[] = []): void => {
    const message = { professionType, type, num };
    GuildSkillProxy.Ins.LearnGuildSkillRequest(message, [message, reloadIfRefused(askForSkills), ...args]);
  },
  resetSkills: (professionType: Profession, args: unknown[] = []): void =>
    GuildSkillProxy.Ins.ResetGuildSkillRequest({ professionType }, [reloadIfRefused(askForSkills), ...args]),

  /** Requests the player's remaining tries, and the last boss that the guild has killed. */
  boss: askForBoss,
  /** `isPaid`: buys a try or uses a ticket. */
  challengeBoss: (stage: number, isPaid: boolean, args: unknown[] = []): void =>
    GuildTranscriptProxy.Ins.ChallengeGuildTranscriptRequest(isPaid ? { id: stage, num: 1 } : { id: stage }, [
      reloadIfRefused(askForBoss),
      ...args,
    ]),
};
