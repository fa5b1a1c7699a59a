import { ItemSimpleDetailView } from './ItemSimpleDetailView';

/** The same for a box that lets the player choose: it lists what there is to choose from. */
export class ItemSimpleDetailView_Box extends ItemSimpleDetailView {}
