import { Component } from '#engine/scene/Component';

/** Makes the screen that it stands on a moment: while that shows, whatever can steps aside (`StepsAside`). */
export class TakesStage extends Component {}
