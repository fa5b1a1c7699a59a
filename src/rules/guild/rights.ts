import {
  EGuildOperationType_Guild_Enum as Operation,
  EGuildPositionType_Guild_Enum as Position,
} from '#proxy/proto/GuildProto';

const {
  EGuildPositionTypeNone: NONE,
  EGuildPositionTypeOridinary: MEMBER,
  EGuildPositionTypePresbyter: ELDER,
  EGuildPositionTypeVicePresident: DEPUTY,
  EGuildPositionTypePresident: LEADER,
} = Position;
const { Transfer, AppointVice, RelieveVice, AppointPresbyter, RelievePresbyter, TickOut } = Operation;

/** By one's own position, then the other's: what he may do with him, in the order in which it is offered. */
const rights: Partial<Record<Position, Partial<Record<Position, readonly Operation[]>>>> = {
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
export const operationsOn = (own: Position, other: Position): readonly Operation[] =>
  rights[own]?.[other] ?? [];

/** What a member becomes by it. */
export const positionAfter: Partial<Record<Operation, Position>> = {
  [Transfer]: LEADER,
  [AppointVice]: DEPUTY,
  [RelieveVice]: MEMBER,
  [AppointPresbyter]: ELDER,
  [RelievePresbyter]: MEMBER,
  [TickOut]: NONE,
};

/** The guild's name and its notice. */
export const mayWrite = (own: Position): boolean => own >= DEPUTY;
/** Who joins, and how the guild looks to them. */
export const mayRecruit = (own: Position): boolean => own >= ELDER;
