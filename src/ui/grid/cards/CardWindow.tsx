import { type ReactNode, type Ref, useEffect, useImperativeHandle, useRef, useState } from "react";
import { flushSync } from "react-dom";

export type CardWindowHandle = { scrollToIndex(index: number, behavior: ScrollBehavior): void };

type Props = {
  ref?: Ref<CardWindowHandle>;
  count: number;
  drawsAll?: boolean;
  /** Large cards go in small batches. */
  batchSize?: number;
  guessedCardHeight?: number;
  children(index: number): ReactNode;
};

/** Draws the batches of cards that are in view and their neighbours; the others only hold their place. */
export function CardWindow({ ref, count, drawsAll, batchSize = 15, guessedCardHeight = 110, children }: Props) {
  const list = useRef<HTMLDivElement>(null);
  const [inView, setInView] = useState({ first: 0, last: 0 });
  const heights = useRef(new Map<number, number>());
  const batchCount = Math.ceil(count / batchSize);

  useEffect(() => {
    const batches = [...(list.current?.children ?? [])].slice(0, batchCount);
    const seen = new Set<number>();
    const observer = new IntersectionObserver((entries) => {
      for (const { target, isIntersecting } of entries) seen[isIntersecting ? "add" : "delete"](batches.indexOf(target));
      if (!seen.size) return;
      for (const [batch, element] of batches.entries()) if (element.firstChild) heights.current.set(batch, element.clientHeight);
      setInView({ first: Math.min(...seen), last: Math.max(...seen) });
    });
    for (const batch of batches) observer.observe(batch);
    return () => observer.disconnect();
  }, [batchCount]);

  useImperativeHandle(ref, () => ({
    scrollToIndex(index, behavior) {
      const batch = Math.floor(index / batchSize);
      const findCard = () => list.current?.children[batch]?.children[index % batchSize];
      const isDrawn = Boolean(findCard());
      if (!isDrawn) flushSync(() => setInView({ first: batch, last: batch }));
      // A glide past batches of guessed height would miss its mark as they are drawn.
      findCard()?.scrollIntoView({ block: "start", behavior: isDrawn ? behavior : "instant" });
    },
  }));

  function drawBatch(batch: number) {
    const start = batch * batchSize;
    const length = Math.min(batchSize, count - start);
    // A search may have cut the list short above the place in view.
    const isNear = batch >= Math.min(inView.first, batchCount - 1) - 1 && batch <= inView.last + 1;
    if (drawsAll || isNear) return <div key={batch}>{Array.from({ length }, (_, index) => children(start + index))}</div>;
    return <div key={batch} style={{ height: heights.current.get(batch) ?? length * guessedCardHeight }} />;
  }

  return <div ref={list}>{Array.from({ length: batchCount }, (_, batch) => drawBatch(batch))}</div>;
}
