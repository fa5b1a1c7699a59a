import { constAmounts } from '#config/constants';
import { PlayerLevelUpgradeLO } from '#config/table/player';
import { EntityType } from '#proxy/proto/CommonProto';
import { Experience } from '#proxy/proto/ExpProto';
import { MailType } from '#proxy/proto/MailProto';
import * as PlayerInfoProto from '#proxy/proto/PlayerInfoProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { demand, ErrorCode } from '../ErrorCode';
import { moneyOf } from '../game/bag/tellMoney';
import { atNewDay, dayOf, renew } from '../game/days';
import { countedKind, entityKinds } from '../game/entities';
import { masterReply } from '../game/friendPets/masters';
import { handlers, type Plain } from '../game/handlers';
import type { Player } from '../game/Player';
import { part } from '../game/part';
import { cardOf, person } from '../game/people/index';
import { publicCard, publicDetails } from '../game/people/publicCards';
import { atLogin, beforeLogin } from '../game/player/loginInfo';
import { mayWearAvatar, mayWearFrame } from '../game/player/looks';
import { demandName, payForName } from '../game/player/names';
import { standingOf } from '../game/player/standing';
import { buyVipGift, vipRecord } from '../game/recharge/vip';
import { vipOf } from '../game/recharge/vipOf';
import { raiseVip } from '../game/recharge/vipPrivileges';
import { countDeed, deeds, onDeed, setDeed } from '../game/tasks/deeds';
import { sendMail } from '../game/world/mail';

const own = part('PlayerInfo', () => ({
  /** Amounts by currency. */
  money: { [Currency.EPropertyTypeDiamond]: 500, [Currency.EPropertyTypeGold]: 10000 } as Record<
    number,
    number
  >,
  /** Experience by kind. The player's own counts from the current level. */
  exp: {} as Record<number, number>,
  loginDays: 0,
  /** Last day that was counted in `loginDays`. */
  lastDay: 0,
  /** The bound phone number. Set when the reward for binding it is sent. */
  phone: '',
}));

/** Maximum number of players in one request for their masters. */
const MAX_MASTERS = 50;

const currency = countedKind(EntityType.EEntityTypeMoney, 'money', (player) => own(player).money);
entityKinds[EntityType.EEntityTypeMoney] = {
  ...currency,
  give(player, code, num, reward) {
    currency.give(player, code, num, reward);
    if (code === Currency.EPropertyTypeCrystalTower) countDeed(player, TaskDeed.CrystalTowerGrade, num);
  },
  take(player, code, num, cost) {
    currency.take?.(player, code, num, cost);
    if (code === Currency.EPropertyTypeDiamond) countDeed(player, TaskDeed.ConsumeDiamond, num);
  },
};

const experience = countedKind(EntityType.EEntityTypeExp, 'exp', (player) => own(player).exp);
entityKinds[EntityType.EEntityTypeExp] = {
  ...experience,
  give(player, code, num, reward) {
    const add = () => experience.give(player, code, num, reward);
    if (code === Experience.EExpTypeVip) raiseVip(player, (own(player).exp[code] ?? 0) + num, add);
    else add();
    if (code === Experience.EExpTypePlayer) levelUp(player);
    const vip = vipOf(player);
    if (code === Experience.EExpTypeVip && vip > deeds(player, TaskDeed.VipLevelChange)) {
      setDeed(player, TaskDeed.VipLevelChange, vip);
    }
    if (code === Experience.EExpTypeVip) tellVip(player);
  },
};

/** The client doesn't count VIP experience itself. */
function tellVip(player: Player): void {
  player.push(new PlayerInfoProto.PushPlayerVipP_PlayerInfo_S2C(), { playerVipInfo: vipRecord(player) });
}

/** Raises the level as the client does by itself: by the same table rows in the same order. */
function levelUp(player: Player): void {
  const { role } = player;
  const { exp } = own(player);
  const oldLevel = role.level;
  for (const row of PlayerLevelUpgradeLO.store.getValues()) {
    if (row.level !== role.level || !(exp[Experience.EExpTypePlayer] >= row.exp)) continue;
    exp[Experience.EExpTypePlayer] -= row.exp;
    role.level++;
  }
  if (role.level > oldLevel) {
    player.push(new PlayerInfoProto.LevelUpRewardP_PlayerInfo_S2C(), { level: role.level, oldLevel });
    setDeed(player, TaskDeed.LevelUpTeam, role.level);
  }
}

function info(player: Player): Plain<PlayerInfoProto.PlayerInfo_PlayerInfo_S2C> {
  const { id, name, level, fightCap, createDt, avatar, frame } = player.role;
  const { exp, loginDays, phone } = own(player);
  const looks = { name, level, fightCap, createDt, avatar, frame };
  const ownExp = exp[Experience.EExpTypePlayer] ?? 0;
  return { playerId: id, ...looks, exp: ownExp, loginDays, bindPhoneNum: phone };
}

function tellInfo(player: Player): void {
  player.push(new PlayerInfoProto.PlayerInfoP_PlayerInfo_S2C(), { info: info(player) });
}

function completeInfo(player: Player): Plain<PlayerInfoProto.GetPlayerInfoR_PlayerInfo_S2C> {
  return { info: info(player), playerMoney: moneyOf(player), playerVip: vipRecord(player) };
}

function cardById({ world }: Player, id: number) {
  const found = person(world, id);
  return found && cardOf(found);
}

function publicPlayer({ world }: Player, { playerId, moduleId }: { playerId: number; moduleId?: number }) {
  const found = person(world, playerId);
  return found ? { publicPlayer: publicCard(found, moduleId) } : {};
}

/** Counts the day of a login, or of a midnight at which the player is online. */
function countLoginDay(player: Player): void {
  const state = own(player);
  if (!renew(state, 'lastDay', dayOf(player.world.now))) return;
  state.loginDays++;
  countDeed(player, TaskDeed.LoginDay);
}

beforeLogin(countLoginDay);
atNewDay((player) => {
  countLoginDay(player);
  tellInfo(player);
});
atLogin((player) => ({ playerInfo: completeInfo(player) }));
onDeed((player, kind) => {
  if (kind === TaskDeed.FightCap) tellInfo(player);
});

export default handlers(PlayerInfoProto, {
  GetPlayerMoney: (player) => ({ playerMoney: moneyOf(player) }),

  GetPlayerInfo: completeInfo,

  ChangeAvatar(player, { type, code, avatar }) {
    demand(mayWearAvatar(player, type, code, avatar));
    player.role.avatar = avatar;
    return {};
  },

  ChangeFrame(player, { code }) {
    demand(mayWearFrame(player, code));
    player.role.frame = code ? String(code) : '';
    tellInfo(player);
    return {};
  },

  /** The first name is free. */
  ChangeName(player, { name }) {
    demandName(player, name);
    const { role } = player;
    // A second request for the same name would be paid for nothing.
    demand(!role.isNamed || name !== role.name, ErrorCode.NameTaken);
    const clientCost = role.isNamed ? payForName(player, 'ChangeNameExpense') : undefined;
    role.name = name;
    role.isNamed = true;
    return { name, clientCost };
  },

  GetPublicPlayer: publicPlayer,
  GetPublicPlayerMaster: ({ world }, { playerId, moduleId }) => masterReply(world, playerId, moduleId),

  GetPublicPlayerMasters: ({ world }, { playerIds, moduleId }) => ({
    masterInfos: [...new Set(playerIds)]
      .slice(0, MAX_MASTERS)
      .map((playerId) => ({ playerId, ...masterReply(world, playerId, moduleId) })),
  }),

  GetPublicPlayerDetailInfo({ world }, { playerId, moduleId }) {
    const found = person(world, playerId);
    demand(found);
    return publicDetails(found, moduleId);
  },

  GetVipLevelGift: (player, { vipLevel }) => buyVipGift(player, vipLevel),

  GetBindPhoneCheckInfo: (player) => standingOf(player, own(player).loginDays),

  /** Uses the number that the account service has confirmed, and none from the request. */
  SureBindPhoneSuccess(player) {
    const { phone } = player.account.record;
    demand(phone);
    if (!own(player).phone) {
      const gift = constAmounts('BindingGiftShow');
      sendMail(player, MailType.EMailTypeBindPhone, gift);
    }
    own(player).phone = phone;
    tellInfo(player);
    return {};
  },

  GetBasePlayerInfo: (player, { playerId }) => ({ baseInfo: cardById(player, playerId) }),

  GetMultiBasePlayerInfos: (player, { playerIds }) => ({
    baseInfos: [...new Set(playerIds)].flatMap((id) => cardById(player, id) ?? []),
  }),
});
