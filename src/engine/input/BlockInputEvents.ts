import { Component } from '../scene/Component';

/** Takes every touch on its node and keeps it from the ancestors and from what lies below. */
export class BlockInputEvents extends Component {}
