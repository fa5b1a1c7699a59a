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

/** Number of cards in a deck. They lie in three rows. */
export const CARDS = 9;
/** Points that bring a bag of rewards. */
export const BAG_POINTS = 200;

/** The decks, in the order in which screens show them. */
export enum Deck {
  Flowers = 1,
  Bamboo = 2,
}

/** The number of a deck in requests: its place in the configuration, where bamboo comes first. */
export const requestOf = (deck: Deck): number => (deck === Deck.Flowers ? 2 : 1);

/** Combines a deck and a card's place, from 1 to 9, in one number. */
export const keyOf = (deck: Deck, place: number): number => place + (deck === Deck.Flowers ? 100 : 0);
export const deckOf = (key: number): Deck => (key > 100 ? Deck.Flowers : Deck.Bamboo);

const cards = list(
  columns({ code: whole }, { gifts }, { points: whole }, any, { isTop: flag } /* the grand prize */),
);
type Card = Read<typeof cards>[number];

/** A deck is a list whose only member holds the cards. */
const deckCards: Reader<readonly Card[], readonly [Written<typeof cards>]> = (value) => row(cards)(value)[0];

/** Two decks of cards that lie face down. */
export const cardDecks = activityRule(
  list(columns({ cards: deckCards }, { price: gifts } /* of a card */)),
  record({ recordList: list(columns({ key: whole }, { card: whole })), points: whole }),
);
