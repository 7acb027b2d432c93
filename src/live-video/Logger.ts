/** Silent until its debug switch is turned on. */
export class Logger {
  debug = false;

  constructor(private readonly moduleName: string) {}

  log(text: string) {
    if (this.debug) console.log(`[${timeText(new Date())}][${this.moduleName}]${text}`);
  }

  logError(text: string) {
    this.log(`[Error] ${text}`);
  }
}

/**
 * Nothing is padded to a fixed width: seven minutes past nine and 45 ms reads "9:7:0:45".
 * `getMonth` counts from 0, hence the 1 added.
 */
function timeText(now: Date) {
  const day = [now.getFullYear(), now.getMonth() + 1, now.getDate()].join("-");
  return `${day} ${[now.getHours(), now.getMinutes(), now.getSeconds(), now.getMilliseconds()].join(":")}`;
}
