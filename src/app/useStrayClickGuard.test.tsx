/*
 * Checks that a double click cannot act on two different controls, using small components whose
 * buttons vanish or stay. The click's detail is its place in a series: 1 for the first half, 2 for
 * the second.
 */
import { fireEvent, screen } from "@testing-library/react";
import { useState } from "react";
import { expect, it } from "vitest";
import { renderInApp } from "~test/render";

/**
 * Deleting a host removes its button, so the next one moves into its place.
 */
function Hosts() {
  const [hosts, setHosts] = useState(["one", "two", "three"]);
  return hosts.map((host) => (
    <button key={host} type="button" onClick={() => setHosts(hosts.filter((other) => other !== host))}>
      Delete <b>{host}</b>
    </button>
  ));
}

function Counter() {
  const [count, setCount] = useState(0);
  return (
    <button type="button" onClick={() => setCount(count + 1)}>
      <i>More</i> <b>{count}</b>
    </button>
  );
}

it("the second half of a double click does nothing to what has taken the place of the first half's target", () => {
  renderInApp(<Hosts />);
  fireEvent.click(screen.getByText("one"), { detail: 1 });
  // Ignored as a second half on another button, so "two" is still there to be deleted by the fresh
  // click below.
  fireEvent.click(screen.getByText("two"), { detail: 2 });
  expect(screen.getAllByRole("button")).toHaveLength(2);
  fireEvent.click(screen.getByText("two"), { detail: 1 });
  expect(screen.getAllByRole("button")).toHaveLength(1);
});

it("a control that stays takes both halves, whichever of its parts they hit", () => {
  renderInApp(<Counter />);
  fireEvent.click(screen.getByText("More"), { detail: 1 });
  // The first click has turned the count from 0 to 1. Both texts lie in the same button, so this
  // half counts too.
  fireEvent.click(screen.getByText("1"), { detail: 2 });
  expect(screen.getByText("2")).toBeVisible();
});
