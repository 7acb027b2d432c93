import { screen } from "@testing-library/react";
import { expect, it } from "vitest";
import { openCategory } from "~test/projects";
import { service } from "~test/service";
import { controllerCommands, isValidParam } from "./controllerCommands";

const RUN = "POST /v1/keystead/terminalcommand";

async function openWith(command: string) {
  const { user } = openCategory("manor", "control-automation/automation-project-settings/manor-main/terminal");
  async function choose(name: string) {
    await user.click(await screen.findByRole("combobox", { name: /^Select/ }));
    await user.click(screen.getByRole("option", { name }));
  }
  await choose(command);
  return { user, choose };
}

it.each(["a;reboot", "a|b", "`id`", "$(id)", "a b", "a\nb", "-f", "a&b", "a>b"])("no command takes %j", (param) => {
  expect(Object.values(controllerCommands).filter((command) => command.allowParam && isValidParam(command, param))).toEqual([]);
});

it("runs a command only with a valid parameter, trimmed, and copies the result", async () => {
  const { user } = await openWith("ping");
  const field = screen.getByLabelText("Host name or IP address");
  await user.type(field, "{Enter}");
  await user.type(field, " nas;");
  await user.type(field, "{Enter}");
  expect(screen.getByText("Invalid format. Please check your input.")).toBeInTheDocument();
  expect(screen.getByText("Submit")).toBeDisabled();
  await user.type(field, "{Backspace} ");
  await user.type(field, "{Enter}");
  await screen.findByText(/^PING nas:/);
  expect(service.bodies(RUN)).toEqual([{ deviceId: "manor-main", command: "ping", param: "nas" }]);

  await user.click(screen.getByLabelText("Copy result"));
  await screen.findByText("The ping command result was copied");
  expect(await navigator.clipboard.readText()).toMatch(/^PING nas:/);
});

it("drops the answer of a command that was left, and shows a failure as the result", async () => {
  const answer = service.hold(RUN);
  const { user, choose } = await openWith("uptime");
  await user.click(screen.getByText("Submit"));
  await screen.findByText("Loading...");
  await choose("df");
  answer();
  await expect(screen.findByText(/load average/, {}, { timeout: 300 })).rejects.toThrow();

  service.refuse(RUN, 500, "The controller is busy.");
  await user.click(screen.getByText("Submit"));
  await screen.findByText("The controller is busy.");
});
