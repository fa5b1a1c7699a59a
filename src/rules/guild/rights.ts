import { GuildOperationType, GuildPosition } from '#proxy/proto/GuildProto';

const {
  EGuildPositionTypeNone: NONE,
  EGuildPositionTypeOridinary: MEMBER,
  EGuildPositionTypePresbyter: ELDER,
  EGuildPositionTypeVicePresident: DEPUTY,
  EGuildPositionTypePresident: LEADER,
} = GuildPosition;
const { Transfer, AppointVice, RelieveVice, AppointPresbyter, RelievePresbyter, TickOut } =
  GuildOperationType;

/** By one's own position, then the other's: what he may do with him, in the order in which it is offered. */
const rights: Partial<Record<GuildPosition, Partial<Record<GuildPosition, readonly GuildOperationType[]>>>> =
  {
    [LEADER]: {
      [DEPUTY]: [Transfer, AppointPresbyter, RelieveVice, TickOut],
      [ELDER]: [Transfer, AppointVice, RelievePresbyter, TickOut],
      [MEMBER]: [Transfer, AppointVice, AppointPresbyter, TickOut],
    },
    [DEPUTY]: {
      [ELDER]: [RelievePresbyter, TickOut],
      [MEMBER]: [AppointPresbyter, TickOut],
    },
    [ELDER]: { [MEMBER]: [TickOut] },
  };

/** What a member may do with another one. */
export const operationsOn = (own: GuildPosition, other: GuildPosition): readonly GuildOperationType[] =>
  rights[own]?.[other] ?? [];

/** What a member becomes by it. */
export const positionAfter: Partial<Record<GuildOperationType, GuildPosition>> = {
  [Transfer]: LEADER,
  [AppointVice]: DEPUTY,
  [RelieveVice]: MEMBER,
  [AppointPresbyter]: ELDER,
  [RelievePresbyter]: MEMBER,
  [TickOut]: NONE,
};

/** The guild's name and its notice. */
export const mayWrite = (own: GuildPosition): boolean => own >= DEPUTY;
/** Who joins, and how the guild looks to them. */
export const mayRecruit = (own: GuildPosition): boolean => own >= ELDER;
