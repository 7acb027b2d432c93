/** `Events` gives each event's data by its name. Listeners are called at once. */
export class EventEmitter<Events> {
  private readonly listeners = new Map<keyof Events, Set<(data: never) => void>>();

  addEventListener<Name extends keyof Events>(name: Name, listener: (data: Events[Name]) => void) {
    this.listeners.set(name, (this.listeners.get(name) ?? new Set()).add(listener));
  }

  removeEventListener<Name extends keyof Events>(name: Name, listener: (data: Events[Name]) => void) {
    const listeners = this.listeners.get(name);
    listeners?.delete(listener);
    if (listeners?.size === 0) this.listeners.delete(name);
  }

  dispatchEvent<Name extends keyof Events>(name: Name, data?: Events[Name]) {
    for (const listener of [...(this.listeners.get(name) ?? [])]) listener(data as never);
  }

  destroy() {
    this.listeners.clear();
  }
}
