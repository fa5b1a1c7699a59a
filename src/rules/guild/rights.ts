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

/** What a member may do with another one, by the positions of both. Screens offer the operations in this order. */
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

export const operationsOn = (own: GuildPosition, other: GuildPosition): readonly GuildOperationType[] =>
  rights[own]?.[other] ?? [];

/** The position of a member after each operation. */
export const positionAfter: Partial<Record<GuildOperationType, GuildPosition>> = {
  [Transfer]: LEADER,
  [AppointVice]: DEPUTY,
  [RelieveVice]: MEMBER,
  [AppointPresbyter]: ELDER,
  [RelievePresbyter]: MEMBER,
  [TickOut]: NONE,
};

/** Whether a member may change the guild's name and its notice. */
export const mayWrite = (own: GuildPosition): boolean => own >= DEPUTY;
/** Whether a member may accept new members and change how the guild presents itself to them. */
export const mayRecruit = (own: GuildPosition): boolean => own >= ELDER;
