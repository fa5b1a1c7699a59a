import { constNumber } from '#config/constants';
import { Feature } from '#proxy/proto/CommonProto';
import { GuildLogType, GuildOperationType, GuildPosition, GuildUpdateType } from '#proxy/proto/GuildProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { mayRecruit, operationsOn, positionAfter } from '#rules/guild/rights';
import { isNeighbour } from '../../accounts/Accounts';
import { demand, ErrorCode } from '../../ErrorCode';
import { hasOpened } from '../adventure/state';
import type { Player } from '../Player';
import { person } from '../people/index';
import { setDeed } from '../tasks/deeds';
import { sendChests } from './chests';
import { apply, FIRST_APPLICANT, join, tellJudges } from './lives';
import { idsOf, tell, tellLog } from './records';
import {
  add,
  dropApplicant,
  findGuild,
  type Guild,
  guildOf,
  guildsOf,
  leave,
  leftAt,
  memberOf,
  type NewGuild,
  newMember,
  note,
  roomIn,
} from './state';

/** The player's guild and membership. Refused if the position isn't allowed to act. */
export function demandPlace(player: Player, isAllowed: (position: GuildPosition) => boolean = () => true) {
  const guild = guildOf(player);
  const member = guild && memberOf(guild, player.id);
  demand(guild && member, ErrorCode.NoGuild);
  demand(isAllowed(member.position), ErrorCode.NoRight);
  return { guild, member };
}

/** Refuses players who have a guild, or for whom guilds aren't open yet. */
export function demandFree(player: Player): void {
  demand(!guildOf(player), ErrorCode.HasGuild);
  demand(hasOpened(player, Feature.Guild));
}

/** Founds a guild led by the player. Neighbours apply soon afterwards. */
export function foundGuild(player: Player, wanted: Omit<NewGuild, 'members' | 'nextApplicant'>): Guild {
  const { now } = player.world;
  const founder = newMember(player.id, now, GuildPosition.EGuildPositionTypePresident);
  return add(player, { ...wanted, members: [founder], nextApplicant: now + FIRST_APPLICANT });
}

function askToJoin(player: Player, id: number): void {
  // Guilds of other servers can be viewed but not joined.
  const guild = guildsOf(player).find((each) => each.id === id);
  demandFree(player);
  demand(guild, ErrorCode.NotListed);
  demand(!guild.applicants.some((each) => each.id === player.id));
  const pause = constNumber('QuitGuildTimeLimit');
  demand(player.world.now > leftAt(player) + pause, ErrorCode.LeftLately);
  demand(roomIn(guild) > 0, ErrorCode.GuildFull);
  const { requireFightCap, requireLevel, agreeAll } = guild.requireInfo;
  const isFit = player.role.fightCap >= requireFightCap && player.role.level >= requireLevel;
  demand(isFit, ErrorCode.TooWeak);
  if (agreeAll) join(player, guild, player.id);
  else apply(player, guild, player.id);
  setDeed(player, TaskDeed.CreateAndApplyGuild, 1);
}

function withdraw(player: Player, guilds: Iterable<Guild | undefined>): void {
  for (const guild of guilds) {
    if (!guild?.applicants.some(({ id }) => id === player.id)) continue;
    dropApplicant(guild, player.id);
    tellJudges(player, guild);
  }
}

/** Accepts or rejects one applicant, or all without an id. */
function judge(player: Player, isAgreed: boolean, id?: number): void {
  const { guild } = demandPlace(player, mayRecruit);
  const chosen = guild.applicants.filter((each) => id === undefined || each.id === id);
  demand(id === undefined || chosen.length, ErrorCode.NotListed);
  demand(!isAgreed || !chosen.length || roomIn(guild) > 0, ErrorCode.GuildFull);
  for (const applicant of chosen) {
    if (isAgreed && roomIn(guild) <= 0) return;
    dropApplicant(guild, applicant.id);
    if (isAgreed) join(player, guild, applicant.id);
    else {
      if (isNeighbour(applicant.id)) guild.refused.push(applicant.id);
      // The applicant's client shows which applications are left.
      tell(player, [applicant.id], GuildUpdateType.Base);
    }
  }
  if (!isAgreed) tellJudges(player, guild);
}

/** Promotes, demotes or expels a member. */
function changeMember(player: Player, operation: GuildOperationType, id: number): void {
  const { guild, member } = demandPlace(player);
  const other = memberOf(guild, id);
  demand(other && other !== member, ErrorCode.NotListed);
  demand(operationsOn(member.position, other.position).includes(operation), ErrorCode.NoRight);
  if (operation === GuildOperationType.TickOut) {
    endMembership(player, guild, id, GuildLogType.TickOut);
    return;
  }
  other.position = positionAfter[operation] ?? other.position;
  if (operation === GuildOperationType.Transfer) member.position = GuildPosition.EGuildPositionTypeOridinary;
  tell(player, [id], GuildUpdateType.Position);
  tellOthers(player, guild, id);
}

/** Ends the player's own membership, or that of a member whom the player expels. */
function endMembership(
  player: Player,
  guild: Guild,
  id: number,
  reason: GuildLogType.Quit | GuildLogType.TickOut,
): void {
  const leaver = person(player.world, id);
  if (leaver) sendChests(leaver);
  leave(player, guild, id, reason === GuildLogType.Quit);
  tellLog(player, guild, note(guild, id, reason, player.world.now));
  tell(player, [id], GuildUpdateType.Base);
  tellOthers(player, guild, id);
}

/** Notifies all members but the player and the one concerned, who are told separately. */
export function tellOthers(player: Player, guild: Guild, about = player.id): void {
  const others = idsOf(guild).filter((id) => id !== about && id !== player.id);
  tell(player, others, GuildUpdateType.Base);
}

const steps: Partial<Record<GuildOperationType, (player: Player, id: number) => void>> = {
  [GuildOperationType.Join]: askToJoin,
  [GuildOperationType.CancelJoin]: (player, id) => withdraw(player, [findGuild(player, id)]),
  [GuildOperationType.CancelAll]: (player) => withdraw(player, guildsOf(player)),
  [GuildOperationType.AgreeJoin]: (player, id) => judge(player, true, id),
  [GuildOperationType.AgreeAll]: (player) => judge(player, true),
  [GuildOperationType.RejectJoin]: (player, id) => judge(player, false, id),
  [GuildOperationType.RejectAll]: (player) => judge(player, false),
  [GuildOperationType.Quit]: (player) =>
    endMembership(player, demandPlace(player).guild, player.id, GuildLogType.Quit),
};

/** Runs an operation of the player. Those not listed in `steps` change another member's position. */
export function operate(player: Player, operation: GuildOperationType, id: number): void {
  const step = steps[operation];
  if (step) step(player, id);
  else {
    demand(positionAfter[operation] !== undefined);
    changeMember(player, operation, id);
  }
}
