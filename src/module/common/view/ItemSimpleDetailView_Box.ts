import { ItemSimpleDetailView } from './ItemSimpleDetailView';

/** Describes a box from which the player chooses one thing. */
export class ItemSimpleDetailView_Box extends ItemSimpleDetailView {}
