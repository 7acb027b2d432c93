type Steps<Result> = {
  /** Runs while the old state is still the current one. */
  activate?(): Promise<Result>;
  finishTransition?(result: Result): void | Promise<void>;
};

export class StateMachine {
  currentState?: number;
  private readonly states = new Map<number, Steps<unknown> & { targets: Set<number> }>();

  addState<Result>(name: number, steps: Steps<Result> = {}) {
    this.states.set(name, { ...steps, targets: new Set() });
    return this;
  }

  addTransition(from: number, to: number) {
    this.stateOf(to);
    this.stateOf(from).targets.add(to);
    return this;
  }

  /** A state without an entry step is current as soon as this returns. */
  async transitionTo(name: number) {
    const from = this.currentState;
    if (from === name) return;
    if (from !== undefined && !this.stateOf(from).targets.has(name)) throw new Error(`No such transition: ${from} to ${name}`);

    const { activate, finishTransition } = this.stateOf(name);
    const result = activate ? await activate.call(this) : undefined;
    this.currentState = name;
    await finishTransition?.call(this, result);
  }

  private stateOf(name: number) {
    const state = this.states.get(name);
    if (!state) throw new Error(`No such state: ${name}`);
    return state;
  }
}
