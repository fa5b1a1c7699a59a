import { Component } from '#engine/scene/Component';

/** Marks a screen as a moment. While it shows, all nodes below it that have `StepsAside` fade out. */
export class TakesStage extends Component {}
