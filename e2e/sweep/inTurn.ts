/** Makes `count` workers, and hands each job to the next one that is free. */
export async function inTurn<Job extends unknown[], Result>(count: number, createWorker: () => Promise<(...job: Job) => Promise<Result>>) {
  const free = await Promise.all(Array.from({ length: count }, createWorker));
  const waiting: ((work: (typeof free)[number]) => void)[] = [];
  return async (...job: Job) => {
    const work = free.pop() ?? (await new Promise<(typeof free)[number]>((resolve) => waiting.push(resolve)));
    try {
      return await work(...job);
    } finally {
      const next = waiting.shift();
      if (next) next(work);
      else free.push(work);
    }
  };
}
