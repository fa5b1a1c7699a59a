import { activityRule } from './activityRule';
import {
  any,
  columns,
  flag,
  gifts,
  list,
  type Read,
  type Reader,
  record,
  row,
  type Written,
  whole,
} from './reading';

/** So many lie in three rows. */
export const CARDS = 9;
/** A bag comes each time so many points are full. */
export const BAG_POINTS = 200;

/** Flowers show first. */
export enum Deck {
  Flowers = 1,
  Bamboo = 2,
}

/** Requests name a deck by its place in the configuration, where the bamboo comes first. */
export const requestOf = (deck: Deck): number => (deck === Deck.Flowers ? 2 : 1);

/** A card's place, 1 to 9, and its deck in one number. */
export const keyOf = (deck: Deck, place: number): number => place + (deck === Deck.Flowers ? 100 : 0);
export const deckOf = (key: number): Deck => (key > 100 ? Deck.Flowers : Deck.Bamboo);

const cards = list(
  columns(
    { code: whole },
    { gifts },
    { points: whole },
    any,
    { isTop: flag } /* the one that all are after */,
  ),
);
export type Card = Read<typeof cards>[number];

/** A deck's cards are the only member of a list. */
const deckCards: Reader<readonly Card[], readonly [Written<typeof cards>]> = (value) => row(cards)(value)[0];

/** Two decks of cards that lie face down. */
export const cardDecks = activityRule(
  list(columns({ cards: deckCards }, { price: gifts } /* of a card */)),
  record({ recordList: list(columns({ key: whole }, { card: whole })), points: whole }),
);
export type CardDecks = Read<typeof cardDecks.config>;
